-- By its seal the server knows whom it has lent. Before it had one it lent warbands without.
CREATE TABLE seals (id integer PRIMARY KEY CHECK (id = 1), secret BYTES NOT NULL, since bigint NOT NULL);
ALTER TABLE warband_texts ADD COLUMN print bigint NOT NULL DEFAULT 0; -- a number for all that decides a battle against it; 0 until it is examined
UPDATE warbands SET examined = 0;

-- Reports may come late: whoever was ever known in a warband, by a number for each, and the most that it was worth.
CREATE TABLE acquaintances (warband integer PRIMARY KEY, people BYTES NOT NULL, power integer NOT NULL);
DROP INDEX reports_by_state;
CREATE INDEX reports_by_state ON reports (state, warband, id);
