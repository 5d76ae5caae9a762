CREATE TABLE newcomers (place text NOT NULL, at bigint NOT NULL); -- from where accounts were opened, for a day
CREATE INDEX newcomers_of_place ON newcomers (place, at);
