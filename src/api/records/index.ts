// The types of the REST API's replies and request bodies, with the server's spelling. This folder holds types only, so
// the stand-in can import it under plain Node with `import type`.
//
// Ids are integers, date-times are ISO 8601 strings with an offset, and strings may be empty unless a comment says
// otherwise. An optional field may be absent; `null` appears only where the server sends it.
//
// A request body whose name ends in `Form` is sent as multipart: every value as a string ("true", "12"), a list as one
// field per element. All others are sent as JSON. Undefined values are left out; the server ignores unlisted fields.

export type * from './account';
export type * from './ads';
export type * from './baseball';
export type * from './baseballPlays';
export type * from './chat';
export type * from './common';
export type * from './equipment';
export type * from './events';
export type * from './followers';
export type * from './football';
export type * from './generalSports';
export type * from './lacrosse';
export type * from './members';
export type * from './notifications';
export type * from './posts';
export type * from './referrals';
export type * from './reminders';
export type * from './scores';
export type * from './stats';
export type * from './support';
export type * from './teamInfo';
export type * from './teams';
export type * from './weather';
