import type { ByMemberTypeAndGuest, MemberType, TeamMemberRecord } from '@/api/records';
import { type LoadState, loadReducers } from '../kit/loads';
import { set, slice } from '../kit/slice';

/** A row of a list in which members can be chosen. */
export type MemberRow = TeamMemberRecord & { selected?: boolean };
export type MemberGroups = ByMemberTypeAndGuest<MemberRow>;
export type MemberSection = MemberType | 'guest';

/** The subject of `myFamilyMembers` for the user's own family. For another family it is that member's id. */
export const MY_FAMILY = 'mine';

/** Maps the rows of every group. */
export const mapMembers = (
  groups: MemberGroups,
  next: (row: MemberRow, i: number, section: MemberSection) => MemberRow,
) =>
  Object.fromEntries(
    Object.entries(groups).map(([section, rows]) => [
      section,
      rows.map((row, i) => next(row, i, section as MemberSection)),
    ]),
  ) as MemberGroups;

/** Toggles the selection of one row. */
export const toggleRow = (groups: MemberGroups, row: number, section: MemberSection) =>
  mapMembers(groups, (one, i, group) => (i === row && group === section ? { ...one, selected: !one.selected } : one));

/** A slice of members to choose from; a reload clears the selection. */
export const memberPickerSlice = (name: string) => {
  const initial = (): LoadState<MemberGroups> => ({ loaded: false, data: {} });
  return slice(name, initial, {
    ...loadReducers<LoadState<MemberGroups>>(),
    SELECT: (s, { row, section }: { row: number; section: MemberSection }) =>
      set(s, { data: toggleRow(s.data, row, section) }),
    CLEAR: initial,
  });
};
