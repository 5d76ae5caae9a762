ALTER TABLE tokens ADD COLUMN given bigint NOT NULL DEFAULT 0; -- 0 if that was before anybody kept it
