/*
 * Turns a file's event and tags into searchable tags, each with the filter that finds such files.
 * The same tags serve to decide whether a file matches a list's filter, so searching and removing
 * from lists follow the same criteria.
 */
import { t, translateDynamic } from '@/i18n/t';
import type { OpenAlbumFile } from './albumFileForm';
import type { InputFilter } from './fileModel';

type TaggedFile = Pick<OpenAlbumFile, 'tags' | 'eventMetadata'>;
type EventFilter = NonNullable<InputFilter['event']>;

/** Something that files can be searched by, and the filter that finds them. */
export interface FileTag {
  name: string;
  filter: InputFilter;
}

const eventTag = (name: string, event: EventFilter): FileTag => ({ name, filter: { tag: null, event } });

function eventTags(event: NonNullable<TaggedFile['eventMetadata']>): FileTag[] {
  const { eventType, weatherType } = event;
  // The keys are the criteria of the event filter and go into it unchanged. Missing records yield
  // no tag.
  const recordsByCriterion = {
    locationId: [event.location],
    seasonId: [event.season],
    tournamentId: [event.tournament],
    opponentId: event.opponents,
    opponentMemberId: event.opponentMembers,
    teamMemberId: event.teamMembers,
  };
  return [
    eventTag(t(eventType === 'game' ? 'game' : 'event'), { eventType }),
    ...Object.entries(recordsByCriterion).flatMap(([criterion, records]) =>
      (records ?? []).flatMap((record) => (record ? eventTag(record.name, { [criterion]: record.id }) : [])),
    ),
    ...(weatherType ? [eventTag(translateDynamic(`weatherCodeText.${weatherType}`), { weatherType })] : []),
  ];
}

/** The attributes of the file's event, then its own tags. */
export const getFileTags = ({ tags, eventMetadata }: TaggedFile): FileTag[] => [
  ...(eventMetadata ? eventTags(eventMetadata) : []),
  ...tags.map((tag) => ({ name: tag, filter: { tag } })),
];

/** Whether a list with this filter holds the file. */
function matchesFilter(file: TaggedFile, { tag, event }: InputFilter) {
  if (tag && !file.tags.includes(tag)) return false;
  // The event's id has no tag of its own, so it is added here for lists of a single event.
  const values: EventFilter = { eventId: file.eventMetadata?.id };
  const known = [values, ...getFileTags(file).map(({ filter }) => filter.event)];
  // Every criterion that is set must match, but any one of several records will do: opponents 2
  // and 3 satisfy `opponentId: 3`. Empty criteria don't restrict the list.
  return Object.entries(event ?? {}).every(
    ([criterion, value]) => !value || known.some((it) => it?.[criterion as keyof EventFilter] === value),
  );
}

export const needToRemoveFileFromList = (filter: InputFilter, before: TaggedFile, after: TaggedFile) =>
  matchesFilter(before, filter) && !matchesFilter(after, filter);
