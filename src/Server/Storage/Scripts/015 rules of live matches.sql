ALTER TABLE live_matches ADD COLUMN rules text NOT NULL DEFAULT ''; -- by which it is fought; of older ones nobody knows
