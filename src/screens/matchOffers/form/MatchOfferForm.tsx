/*
 * Renders the form for new and stored offers and writes its changes straight to the store, where
 * the rows find their fields by path. Saving is checked in two steps: the button stays disabled
 * without a title or with a due date that is too late, and a tap then has to pass the team profile
 * check before `save` runs. The two game dates are changed together through gameDates, so that
 * they stay in order. The screen that renders it supplies `send`, which decides between creating
 * and updating.
 */
import dayjs from 'dayjs';
import { useContext } from 'react';
import { Text, View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { ChoiceRow, FieldErrors, SwitchRow, TextRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { Attachments } from '@/components/media/Attachments';
import { LinkRow, SelectRow } from '@/components/rows/Row';
import { type TextKey, t } from '@/i18n/t';
import type { ScreenProps } from '@/navigation/screen';
import { FormHostContext } from '@/navigation/useOwnForm';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { DateField, DateRow } from '@/screens/shared/dates/DateRow';
import { useAllDaySwitch } from '@/screens/shared/dates/useAllDaySwitch';
import { useStore } from '@/store/kit/hooks';
import type { Outcome } from '@/store/kit/outcome';
import { styles } from '@/theme/theme';
import { requireTeamProfile } from '../shared/requireTeamProfile';
import { GAME_HOURS, isDueTooLate, pickGameDate } from './gameDates';

interface MatchOfferFormProps extends ScreenProps {
  /** Whether the offer is stored already. An update can't remove its dates. */
  isStored?: boolean;
  send: () => Promise<Outcome<unknown>>;
  savedMessage?: TextKey;
}

const MAX_PHOTOS = 6;
/**
 * Pairs of value and text, from [1, '1'] to [50, '50'].
 */
const maxTeamsChoices = Array.from({ length: 50 }, (_, i) => [i + 1, String(i + 1)] as const);

/** The form of a new or stored offer. It edits `matchOffer.formData`. */
export function MatchOfferForm({ isStored, send, savedMessage, ...context }: MatchOfferFormProps) {
  const { actions, navigator, route } = context;
  const s = useStyles();
  const form = useStore(({ matchOffer }) => matchOffer.formData);
  // The form must be rendered inside a provider of this context. Without one the destructuring
  // throws.
  const { openOver } = useContext(FormHostContext)!;
  // The keys name the store slices that make up this form: its fields, its photos and the mark of
  // which form is active. A form continued after a failed save needs them together.
  const { save } = useSave({ keys: ['matchOffer', 'files', 'activeForm'], send, savedMessage });
  // For a game at 10:00, a due date of 10:15 is too late and 10:00 is not. The result both blocks
  // saving and shows the message under the due date.
  const isTooLate = isDueTooLate(form);
  // A title of nothing but spaces counts as missing.
  useTopBar({
    right: [{ text: 'saveNavButton', disabled: !form.title?.trim() || isTooLate }],
    // `save` is handed over instead of called, because a team with an incomplete profile is sent
    // to fill that in first.
    onPressAction: () => requireTeamProfile(context, { as: 'Host', screen: route.name, open: openOver }, save),
  });

  // Each date field binds its own side, but a pick may move the other date as well. Both are
  // therefore written in one change, so the store never shows an end before its start in between.
  const pickDate = (side: 'from' | 'to') => (picked: Date, part: 'date' | 'time') =>
    actions.change('matchOffer.formData', { ...form, ...pickGameDate(form, side, picked, part) });
  // Clearing either row removes both dates. Only new offers get this handler, as a stored one
  // can't lose its dates.
  const clearDates = () =>
    actions.change('matchOffer.formData', { ...form, eventStartsAt: undefined, eventEndsAt: undefined });
  const timesAfterSwitch = useAllDaySwitch(GAME_HOURS);
  // With no dates or just one there is nothing to convert, and the switch row has its own binding
  // to `allDay`. Otherwise `allDay` is written again along with the times: `form` is the copy from
  // this render and may still hold the old value, which spreading it would put back.
  const followAllDay = (allDay: boolean) => {
    if (!form.eventStartsAt || !form.eventEndsAt) return;
    const [eventStartsAt, eventEndsAt] = timesAfterSwitch(allDay, [form.eventStartsAt, form.eventEndsAt]);
    actions.change('matchOffer.formData', { ...form, allDay, eventStartsAt, eventEndsAt });
  };
  const editTeamProfile = () => {
    openOver(() => navigator.showModal('editTeamProfile'));
    // Only the tap in the form for a new offer is logged.
    if (!isStored)
      void addUserActivity('matchmaking.form.createTitle', 'matchmaking/add/Row', 'EditTeamProfile', ActionType.Tap);
  };
  // The suggested time is the next full hour: both 14:00 and 14:20 give 15:00.
  const nextHour = dayjs().add(1, 'hour').startOf('hour').format();
  // Common settings of the three date rows. The game dates override `time` after spreading this,
  // so an all-day game asks for days only, while the due date keeps its time of day.
  const time = { time: true, minuteInterval: 15, start: nextHour } as const;
  return (
    <Form>
      <Section>
        <TextRow model="matchOffer.formData.title" placeholder="matchmaking.form.title" />
      </Section>
      <Section note="matchmaking.form.attentionPending">
        <SwitchRow model="matchOffer.formData.allDay" label="allDay" onChanged={followAllDay} />
        <DateField
          {...time}
          label="matchmaking.form.startAt"
          time={!form.allDay}
          value={form.eventStartsAt}
          onPick={pickDate('from')}
          onClear={isStored ? undefined : clearDates}
        />
        <DateField
          {...time}
          label="matchmaking.form.endAt"
          time={!form.allDay}
          value={form.eventEndsAt}
          onPick={pickDate('to')}
          onClear={isStored ? undefined : clearDates}
        />
        <SelectRow
          label="location"
          value={form.location?.name}
          onPress={() => navigator.push('matchOfferSelectLocation')}
        />
      </Section>
      <Section note="matchmaking.form.attentionOfferClose">
        {isStored && <SwitchRow model="matchOffer.formData.isOpen" label="matchmaking.form.isOpen" />}
        <TextRow model="matchOffer.formData.fee" placeholder="matchmaking.form.cost" />
        <ChoiceRow model="matchOffer.formData.maxTeams" label="matchmaking.form.maxTeams" choices={maxTeamsChoices} />
        <DateRow
          {...time}
          model="matchOffer.formData.offerEndsAt"
          label="matchmaking.form.offerEnd"
          isKept={isStored}
        />
        {isTooLate && (
          <View style={s.error}>
            <Text role="alert" style={s.errorText}>
              {t('matchmaking.form.errorOfferEnd')}
            </Text>
          </View>
        )}
        <FieldErrors of="matchOffer.formData.offerEndsAt" value={form.offerEndsAt} />
      </Section>
      <Section>
        <TextRow tall model="matchOffer.formData.content" placeholder="content" />
        <Attachments maxPhotos={MAX_PHOTOS} />
      </Section>
      <Section>
        <LinkRow label="matchmaking.form.editTeam" onPress={editTeamProfile} />
      </Section>
      <Button text="matchmaking.rule" type="flat" onPress={() => navigator.push('matchOfferGuidelines')} />
    </Form>
  );
}

const useStyles = styles((colors) => ({
  error: { paddingHorizontal: 16, paddingBottom: 12, backgroundColor: colors.content },
  errorText: { fontSize: 13, lineHeight: 18, color: colors.errorText },
}));
