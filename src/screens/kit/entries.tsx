// What a team keeps for its events to refer to: places, opponents, seasons, tournaments. They are listed, chosen and
// written down in the same way; the name of a kind stands in those of its actions, texts and routes.
import { Avatar } from '@/components/Avatar';
import type { IconName } from '@/components/Icon';
import { ItemRow } from '@/components/ItemRow';
import { formatSeasonDate } from '@/utils/dates';

export type Kind = 'Location' | 'Opponent' | 'Season' | 'Tournament';
export const keyOf = (kind: Kind) => kind.toLowerCase() as Lowercase<Kind>;

export interface Entry {
  id: number;
  name: string;
  selected?: boolean;
  address?: string;
  startsAt?: string;
  endsAt?: string;
}

/** An opponent is known by its first letter. */
const icons: Record<Kind, IconName | undefined> = {
  Location: 'place',
  Opponent: undefined,
  Season: 'date-range',
  Tournament: 'emoji-events',
};

interface EntryRowProps {
  kind: Kind;
  entry: Entry;
  /** In lists to choose from. */
  canSelect?: boolean;
  onPress: () => unknown;
}

export function EntryRow({ kind, entry, canSelect, onPress }: EntryRowProps) {
  const { name, address } = entry;
  const selected = canSelect ? !!entry.selected : undefined;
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

/** What a list says while there is nothing in it, and when a search found nothing. */
export const emptyTexts = (kind: Kind) =>
  ({
    title: `empty${kind}sTitle`,
    content: `empty${kind}sContent`,
    button: `empty${kind}sButtonText`,
  }) as const;
export const searchTexts = (kind: Kind) => ({
  placeholder: `search${kind}PlaceHolder` as const,
  nothing: {
    title: `search${kind}EmptyTitle`,
    content: `search${kind}EmptyContent`,
    button: `search${kind}EmptyButtonText`,
  } as const,
});
