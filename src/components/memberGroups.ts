import type { ByMemberTypeAndGuest, MemberType } from '@/api/records';
import { t } from '@/i18n/t';
import type { Group } from './List';

/** People as the server groups them, by what they are in the team, for a `List`. The players come first. */
export const memberGroups = <Row>(data: ByMemberTypeAndGuest<Row>): Group<Row>[] =>
  Object.entries(data)
    .sort(([a], [b]) => Number(b === 'player') - Number(a === 'player'))
    .map(([type, rows]) => ({ title: t(type as MemberType | 'guest'), rows }));
