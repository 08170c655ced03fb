/*
 * Shows the day, the start time and the linked entries of a game's event. A row with an entry
 * opens that entry's page, and an empty row opens a picker over the event editor if the user may
 * edit the event. Otherwise an empty row is plain text.
 */
import { Card } from '@/components/cards/Card';
import { LinkRow, RowHeightContext, ValueRow } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import { editEvent } from '@/navigation/openers/editEvent';
import { canEditEvent } from '@/screens/shared/events/canEditEvent';
import { teamEntryActions } from '@/screens/shared/teamInfo/teamEntryActions';
import { useStore } from '@/store/kit/hooks';
import { formatTimeOfDay } from '@/utils/dates';
import { formatEventDay } from '@/utils/eventDates';
import type { SectionProps } from './entries/sections';

/**
 * `field` serves as the event's property, the row's label and the route of the entry's page.
 * `kind` chooses the actions and completes the picker's route, so Season leads to selectSeason. A
 * new row needs all of these.
 */
const links = [
  { field: 'location', kind: 'Location' },
  { field: 'season', kind: 'Season' },
  { field: 'tournament', kind: 'Tournament' },
] as const;

/** The game's date and place, season and tournament. */
export function GameSummary({ game: { event }, ...context }: SectionProps) {
  const { actions, navigator } = context;
  const canEdit = useStore((s) => canEditEvent(s, event));

  async function open({ field, kind }: (typeof links)[number]) {
    // The fetch is not awaited: the entry's page opens at once.
    const entryId = event[field]?.id;
    if (entryId) {
      teamEntryActions(kind, actions).fetch(entryId);
      return navigator.push(field, { entryId });
    }
    // A picker only writes to the event form, so it opens over the editor that saves that form.
    teamEntryActions(kind, actions).fetchAll();
    // The wait matters: only after it does ofScreenInView look up the navigator, so that the
    // picker lands over the editor and not over this page.
    await editEvent(context, event);
    return navigator.ofScreenInView().push(`select${kind}`);
  }
  return (
    <Card title="keepScoreGameSummary">
      <RowHeightContext value={48}>
        <ValueRow label="date" value={formatEventDay(event)} />
        {!event.allDay && <ValueRow label="startsAt" value={formatTimeOfDay(event.startsAt)} />}
        {links.map((link) => {
          const entry = event[link.field];
          const row = { label: link.field, value: entry?.name ?? t('tbd') };
          return entry || canEdit ? (
            <LinkRow key={link.field} {...row} onPress={() => open(link)} />
          ) : (
            <ValueRow key={link.field} {...row} />
          );
        })}
      </RowHeightContext>
    </Card>
  );
}
