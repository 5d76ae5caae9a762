/*
 * A leading "texts" is cut off; other arguments, even none, reach PackCommand whole.
 */
using Korvessa.Content;

return args is ["texts", .. var rest] ? new TextsCommand().Run(rest) : new PackCommand().Run(args);
