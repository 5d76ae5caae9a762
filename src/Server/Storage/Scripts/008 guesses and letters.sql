ALTER TABLE failures ADD COLUMN place text NOT NULL DEFAULT ''; -- from where somebody guessed
DROP INDEX failures_of_address;
CREATE INDEX failures_of_address ON failures (address, place, at);

ALTER TABLE accounts ADD COLUMN is_from_letter integer NOT NULL DEFAULT 0; -- whether the password has stood in a letter

ALTER TABLE replies ADD COLUMN question text NOT NULL DEFAULT ''; -- its digest; empty if it was answered before this was kept
