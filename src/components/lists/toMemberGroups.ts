import type { ByMemberTypeAndGuest, MemberType } from '@/api/records';
import { t } from '@/i18n/t';
import type { Group } from './List';

/** Turns the server's members by type into list groups, players first. */
export const toMemberGroups = <Row>(data: ByMemberTypeAndGuest<Row>): Group<Row>[] =>
  Object.entries(data)
    .sort(([a], [b]) => Number(b === 'player') - Number(a === 'player'))
    .map(([type, rows]) => ({ title: t(type as MemberType | 'guest'), rows }));
