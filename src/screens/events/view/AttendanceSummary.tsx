/*
 * Sums up the replies to an event as three count tiles, with a strip of up to five avatars below
 * them. The tiles and the strip both open the respondents, the tiles at the tab pressed and the
 * strip at those who are going. Each count switches from the event's record to its own list as
 * soon as that list has loaded. Until the attendees have loaded, an empty strip of the same height
 * holds the place of the avatars if the record counts any.
 */
import { Pressable, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import type { EventRecord, Respondent } from '@/api/records';
import { Avatar, avatarURL } from '@/components/icons/Avatar';
import type { ScreenContext } from '@/navigation/screen';
import { CountTiles } from '@/screens/shared/respondents/CountTiles';
import { useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles } from '@/theme/theme';
import { AttendanceTab, openRespondents } from './eventActions';

/**
 * Also sets the avatar size, which is worked out so that this many fill the width.
 */
const MAX_AVATARS = 5;
/** Reached on tablets. */
const MAX_AVATAR_SIZE = 72;

/** The counts of going, not going and no reply, and the avatars of the first attendees. */
export function AttendanceSummary({ event, ...context }: { event: EventRecord } & ScreenContext) {
  const s = useStyles();
  const { width } = useWindowDimensions();
  // Empty until there are people in the slice, and the pressable strip is left out as long as it
  // is.
  const attendees = useStore((state) => peopleOf(state.attendees));
  const isLoaded = useStore((state) => state.attendees.loaded);
  // Until the lists have loaded, the counts come from the event's record.
  const counts = useStore(({ attendees: yes, absentees: no, nonrespondents: none }) => [
    yes.loaded ? peopleOf(yes).length : event.attendeesCount,
    no.loaded ? peopleOf(no).length : event.absenteesCount,
    none.loaded ? peopleOf(none).length : event.nonrespondentsCount,
  ]);
  // The 64 is the strip's padding, 2 × 16, plus the four gaps of 8 between five avatars. A width
  // of 360 gives (360 - 64) / 5 = 59.2, and from a width of 424 the maximum applies. A change to
  // the padding, the gap or the number of avatars has to be matched here.
  const size = Math.min((width - 64) / MAX_AVATARS, MAX_AVATAR_SIZE);
  // Counts the person under the overlay too, because that face is covered. Eight attendees give 8
  // - 5 + 1 = 4: four faces stay visible and the fifth reads "+4". Exactly five give 1, and then
  // the overlay is left out and all five faces show.
  const further = attendees.length - MAX_AVATARS + 1;
  return (
    <>
      <CountTiles
        items={[
          { of: 'going', count: counts[0]! },
          { of: 'notgoing', count: counts[1]! },
          { of: 'noreply', count: counts[2]!, coachMark: 'nonrespondents' },
        ]}
        onPress={(tab) => openRespondents(context, tab)}
      />
      {!isLoaded && event.attendeesCount > 0 && (
        <View style={s.faces}>
          <View style={{ height: size }} />
        </View>
      )}
      {attendees.length > 0 && (
        // Hidden from screen readers: the count above does the same.
        <Pressable
          accessible={false}
          tabIndex={-1}
          style={s.faces}
          onPress={() => openRespondents(context, AttendanceTab.going)}
        >
          {attendees.slice(0, MAX_AVATARS).map((person, i) => (
            <View key={person.id}>
              <Avatar size={size} icon="person" picture={avatarURL(person.userProfileImage)} />
              {i === MAX_AVATARS - 1 && further > 1 && (
                <View style={[s.further, { borderRadius: size / 2 }]}>
                  <Text maxFontSizeMultiplier={maxTextScale.column} style={s.number}>{`+${further}`}</Text>
                </View>
              )}
            </View>
          ))}
        </Pressable>
      )}
    </>
  );
}

/**
 * The slice keeps its people in groups under the keys of `data`; this joins the groups into one
 * list, in the order of the keys.
 */
const peopleOf = ({ data }: RootState['attendees']): Respondent[] => Object.values(data).flat();

const useStyles = styles((colors) => ({
  faces: {
    flexDirection: 'row',
    gap: 8,
    padding: 16,
    borderTopWidth: 1,
    borderTopColor: colors.divider,
  },
  further: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
  number: { fontSize: 20, color: '#ffffff' },
}));
