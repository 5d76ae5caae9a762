ALTER TABLE reports ADD COLUMN seed integer NOT NULL DEFAULT 0; -- no two battles of a warband have the same
CREATE INDEX reports_by_seed ON reports (warband, seed);
