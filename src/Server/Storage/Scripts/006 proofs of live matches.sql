ALTER TABLE live_matches ADD COLUMN state integer NOT NULL DEFAULT 0; -- as for reports
CREATE INDEX live_matches_by_state ON live_matches (state, ended);
ALTER TABLE reports DROP COLUMN online; -- of live matches the server has heard itself
