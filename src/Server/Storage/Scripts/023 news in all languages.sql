-- Under which key the game has the house's own news in all its languages; a game that is older than that shows them as they stand here.
-- What an operator writes has no key, even if he has taken over one of these titles.
ALTER TABLE news ADD COLUMN text_key text NOT NULL DEFAULT '';
UPDATE news SET text_key = 't.news.gate' WHERE posted = 0 AND title = 'The gate stands open';
UPDATE news SET text_key = 't.news.live' WHERE posted = 0 AND title = 'Fight a living captain';
UPDATE news SET text_key = 't.news.board' WHERE posted = 0 AND title = 'The board by the well';
UPDATE news SET text_key = 't.news.temple' WHERE posted = 0 AND title = 'The temple remembers';
