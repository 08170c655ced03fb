// Locations, opponents, seasons and tournaments: the records that a team's events refer to. They are listed, picked and
// edited in the same way, and the kind's name is part of their action names, text keys and routes.
import { Avatar } from '@/components/icons/Avatar';
import type { IconName } from '@/components/icons/Icon';
import { ItemRow } from '@/components/rows/ItemRow';
import { formatSeasonDate } from '@/utils/dates';

export type TeamEntryKind = 'Location' | 'Opponent' | 'Season' | 'Tournament';
export const teamEntryKeyOf = <Kind extends TeamEntryKind>(kind: Kind) => kind.toLowerCase() as Lowercase<Kind>;
/** The routes of the forms for a new one. */
export const addEntryRoutes = {
  Location: 'addLocation',
  Opponent: 'addOpponent',
  Season: 'addSeason',
  Tournament: 'addTournament',
} as const;

export interface TeamEntry {
  id: number;
  name: string;
  selected?: boolean;
  address?: string;
  startsAt?: string;
  endsAt?: string;
}

/** An opponent's avatar shows its first letter instead. */
const icons: Record<TeamEntryKind, IconName | undefined> = {
  Location: 'place',
  Opponent: undefined,
  Season: 'date-range',
  Tournament: 'emoji-events',
};

interface TeamEntryRowProps {
  kind: TeamEntryKind;
  entry: TeamEntry;
  /** In pickers. */
  selected?: boolean;
  onPress: () => unknown;
}

export function TeamEntryRow({ kind, entry, selected, onPress }: TeamEntryRowProps) {
  const { name, address } = entry;
  return (
    <ItemRow
      title={name}
      subtitle={address || formatSeasonDate(entry)}
      avatar={<Avatar icon={icons[kind]} text={name} selected={selected} />}
      selected={selected}
      onPress={() => onPress()}
    />
  );
}

/** The texts of an empty list; `searchTexts` has those of a search without results. */
export const emptyTexts = (kind: TeamEntryKind) =>
  ({
    title: `empty${kind}sTitle`,
    content: `empty${kind}sContent`,
    button: `empty${kind}sButtonText`,
  }) as const;
export const searchTexts = (kind: TeamEntryKind) => ({
  placeholder: `search${kind}PlaceHolder` as const,
  nothing: {
    title: `search${kind}EmptyTitle`,
    content: `search${kind}EmptyContent`,
    button: `search${kind}EmptyButtonText`,
  } as const,
});
