/*
 * Draws one picked day with inputs for its start and end and a button to remove it. It keeps no
 * state: times go out through `onTimeChange`, and what it shows comes from `entry`.
 */
import { Text, View } from 'react-native';
import { IconButton } from '@/components/buttons/IconButton';
import { Icon } from '@/components/icons/Icon';
import { Row } from '@/components/rows/Row';
import { type TextKey, t } from '@/i18n/t';
import { DateInput } from '@/screens/shared/dates/DateInput';
import type { ScheduleDate } from '@/store/feed/schedule';
import { styles, useTheme } from '@/theme/theme';
import type { Bound } from './withTime';

interface TimeSelectProps {
  /** Its place in the list. A day can occur twice. */
  index: number;
  /**
   * `startsAt` and `endsAt` hold a date even when no time is set. Whether one is set shows in
   * `startsAtFormat` and `endsAtFormat`, which are empty if not.
   */
  entry: ScheduleDate;
  /**
   * `picked` is undefined when the time is cleared.
   */
  onTimeChange: (bound: Bound, picked: Date | undefined) => void;
  onPressDelete: () => void;
}

/** A date to vote for, with optional start and end times. */
export function TimeSelect({ index, entry, onTimeChange, onPressDelete }: TimeSelectProps) {
  const s = useStyles();
  const { hintText } = useTheme();
  const { dateFormat } = entry;
  // Called as a function, not rendered as a component: a component defined in here would be a new
  // type on each render, and React would remount its input.
  const time = (bound: Bound, name: TextKey) => {
    const text = entry[`${bound}Format`];
    // The id joins date, position and bound, so the start inputs of a day that was picked twice
    // differ by 0 and 1. `value` is given even for an empty time, and `isEmpty` tells the input
    // that it isn't a choice yet.
    return (
      <DateInput
        mode="time"
        id={`${entry.date} ${index} ${bound}`}
        name={`${dateFormat}, ${t(name)}: ${text || t('pleaseSelect')}`}
        value={new Date(entry[bound])}
        isEmpty={!text}
        onPick={(picked) => onTimeChange(bound, picked)}
        onClear={() => onTimeChange(bound, undefined)}
      >
        <Text style={[s.time, !text && s.empty]}>{text || '--:--'}</Text>
      </DateInput>
    );
  };
  return (
    <Row>
      <Icon name="event" color={hintText} />
      <View style={s.entry}>
        <Text style={s.day}>{dateFormat}</Text>
        <View style={s.times}>
          {time('startsAt', 'from')}
          <Text style={s.dash}> - </Text>
          {time('endsAt', 'to')}
        </View>
      </View>
      <IconButton icon="clear" name={`${t('label.remove')}: ${dateFormat}`} onPress={onPressDelete} />
    </Row>
  );
}

/**
 * `minWidth` keeps a time's box from shrinking to its text, so the dash hardly moves when `--:--`
 * becomes a time.
 */
const useStyles = styles((colors) => ({
  // The times wrap below the date if they don't fit beside it.
  entry: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 4 },
  day: { flexGrow: 1, fontSize: 15, lineHeight: 22, color: colors.primaryText },
  times: { flexDirection: 'row', alignItems: 'center' },
  time: {
    minWidth: 64,
    paddingVertical: 6,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: colors.divider,
    fontSize: 16,
    lineHeight: 22,
    textAlign: 'center',
    color: colors.primaryText,
  },
  empty: { color: colors.hintText },
  dash: { color: colors.secondaryText },
}));
