-- As it was when the two met. Of older matches nobody has written it down, so these have no tournament, not even 0.
ALTER TABLE live_matches ADD COLUMN tournament integer; -- by whose code they met
ALTER TABLE live_matches ADD COLUMN creators_power integer NOT NULL DEFAULT 0;
ALTER TABLE live_matches ADD COLUMN joiners_power integer NOT NULL DEFAULT 0;
