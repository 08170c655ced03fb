/*
 * Adds followers and candidates to the first team on the server, with a username and an email made
 * from the name.
 */
import type { Row } from '../standin/tables.ts';

const { store } = globalThis.standIn;
const person = (name: string) => {
  const username = name.toLowerCase().replace(/ /g, '.');
  return { teamId: store.rows('teams')[0]!.id, name, username, email: `${username}@example.com` };
};

export const addFollower = (name: string, fields: Partial<Row<'followers'>> = {}) =>
  store.add('followers', { ...person(name), ...fields });

/**
 * Only a suggestion gets a label by default; `fields` can replace it.
 */
export const addCandidate = (
  kind: Row<'followerCandidates'>['kind'],
  name: string,
  fields: Partial<Row<'followerCandidates'>> = {},
) =>
  store.add('followerCandidates', { ...person(name), kind, label: kind === 'suggestion' ? 'obog' : null, ...fields });
