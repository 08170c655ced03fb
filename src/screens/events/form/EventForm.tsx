/*
 * Draws the rows for adding and for editing an event, with the differences between the two kept in
 * one table, `kinds`. The rows write to the store by model path, while the selectors of the table
 * read the same store to decide which rows appear. Rows that need more room push a screen of their
 * own, some through `openOver` of the form's host. When equipment or the sharing level changes,
 * the page scrolls down to the rows that this adds.
 */
import { type ComponentRef, useContext, useEffect, useRef } from 'react';
import { FieldErrors, SwitchRow, TextRow } from '@/components/fields';
import { Form, Note, Section } from '@/components/layout/Form';
import type { ScrollView } from '@/components/layout/ScrollView';
import { Attachments } from '@/components/media/Attachments';
import { LinkRow } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { FormHostContext } from '@/navigation/useOwnForm';
import { EventTimeRows } from '@/screens/shared/events/EventTimeRows';
import { SharingSection } from '@/screens/shared/publishing/SharingSection';
import { isOtherSport } from '@/sports/sports';
import { repetitionText } from '@/store/events/repetition';
import { useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import { isJPTeam } from '@/store/shared/selectors';
import { reminderText } from '@/utils/reminders';
import { GameRows, PickRow } from './GameRows';

/** How the add form and the edit form differ. */
const kinds = {
  add: {
    // The add form has a switch for this flag. The edit form has none, so it goes by the event's
    // type.
    isGame: ({ event }: RootState) => !!event.formData.isGame,
    // A new event has no score yet, so its opponent can still be chosen.
    hasScore: () => false,
    equipment: 'event.equipment',
    // `equipment` above must name the same field as this selector: the switch writes to the path,
    // and the selector decides whether the row for managing equipment appears.
    needsEquipment: ({ event }: RootState) => event.equipment,
    equipmentHelp: 'equipmentHelp',
    canRepeat: true,
  },
  edit: {
    isGame: ({ event }: RootState) => event.formData.eventType === 'game',
    // Looks at `event.data` and not at the form, so choosing another opponent in the form doesn't
    // change the answer. When it is true, the opponent's row becomes read-only.
    hasScore: ({ event: { data } }: RootState) => !!data.opponent && data.scoreId.Valid,
    equipment: 'event.formData.equipment',
    needsEquipment: ({ event }: RootState) => event.formData.equipment,
    equipmentHelp: 'equipmentSpec',
    canRepeat: false,
  },
} as const;

/**
 * The kind is fixed here, so a mounted form keeps the same selectors for its whole life.
 */
export const AddEvent = (context: ScreenContext) => <EventForm kind="add" {...context} />;
export const EditEvent = (context: ScreenContext) => <EventForm kind="edit" {...context} />;

interface EventFormProps extends ScreenContext {
  kind: keyof typeof kinds;
}

/** The rows of both forms. They edit `event.formData`. */
function EventForm({ kind, ...context }: EventFormProps) {
  const { actions, getState, navigator } = context;
  const { isGame, hasScore, equipment, needsEquipment, equipmentHelp, canRepeat } = kinds[kind];
  // The form has to be rendered inside a provider of this context. The `!` is for the type checker
  // only; without a provider this line throws.
  const { openOver } = useContext(FormHostContext)!;
  const isShownAsGame = useStore(isGame);
  const isScored = useStore(hasScore);
  const isEquipped = useStore(needsEquipment);
  // Both times in one string, given to the errors of both fields: moving only the end also gives
  // the errors of the start a new value, as the two times are judged together.
  const span = useStore(({ event: { formData } }) => `${formData.startsAt}/${formData.endsAt}`);
  const level = useStore(({ event }) => event.formData.publishLevel);
  // A team without a sport is looked up as sport 0.
  const hasGames = useStore(({ currentTeam }) => !isOtherSport(currentTeam.sportId ?? 0));
  const hasWeather = useStore(isJPTeam);

  const page = useRef<ComponentRef<typeof ScrollView>>(null);
  const wasShown = useRef(false);
  // biome-ignore lint/correctness/useExhaustiveDependencies: these values add rows at the end
  useEffect(() => {
    // Read inside the effect and not with a hook, so a new original alone doesn't run the effect.
    const filled = getState().event.formOriginal;
    // Filling the form also changes these two values, and the page mustn't jump then. If the
    // original has equipment on and level 'fan', arriving at just these values is no reason to
    // scroll; switching equipment off afterwards is.
    const isAsFilled = filled?.equipment === isEquipped && filled.publishLevel === level;
    // The first run only notes that the form has been shown, so it opens at the top.
    if (!wasShown.current || isAsFilled) {
      wasShown.current = true;
      return;
    }
    // The short wait gives the new rows time to be laid out, as `scrollToEnd` goes to the end
    // known at that moment. A further change or leaving the form cancels it.
    const timer = setTimeout(() => page.current?.scrollToEnd(), 10);
    return () => clearTimeout(timer);
  }, [isEquipped, level]);

  const chooseLevel = () => {
    // Set before the overlay opens, so it stays on even if the user closes the overlay without a
    // choice.
    actions.change('event.isEditFormData', true);
    return navigator.showOverlay('EditEventPublishStatusSimpleModal');
  };
  return (
    <Form ref={page}>
      <Section>
        <TextRow model="event.formData.title" placeholder="title" />
      </Section>
      <Section>
        <EventTimeRows />
        <FieldErrors of="event.formData.startsAt" value={span} />
        <FieldErrors of="event.formData.endsAt" value={span} />
        {canRepeat && <RepetitionRow {...context} />}
      </Section>
      <Section>
        <PickRow of="location" {...context} />
        {canRepeat && hasGames && <SwitchRow model="event.formData.isGame" label="game" />}
        {isShownAsGame && <GameRows hasScore={isScored} {...context} />}
      </Section>
      {hasWeather && <Note>{t('weatherGuideText')}</Note>}
      <Section note="attachFileGuideText">
        <TextRow tall model="event.formData.content" placeholder="content" />
        <Attachments />
      </Section>
      <Section>
        <SwitchRow model="event.notifyTeam" label="notifyTeam" />
        <ReminderRow {...context} />
      </Section>
      <Section title="equipments" onHelp={() => navigator.push(equipmentHelp)}>
        <SwitchRow model={equipment} label="equipmentsRequired" />
        {isEquipped && (
          <LinkRow label="manageEquipments" onPress={() => openOver(() => navigator.push('manageEquipments'), [])} />
        )}
      </Section>
      <SharingSection
        navigator={navigator}
        onHelp={() => navigator.push('eventSharingOption')}
        onChooseLevel={chooseLevel}
      />
    </Form>
  );
}

function RepetitionRow({ navigator }: ScreenContext) {
  const showBadge = useStore((state) => state.eventRepetitionSettings.showBadge);
  const text = useStore(repetitionText);
  const open = () => navigator.push('repetitionSettings');
  return <LinkRow label="eventForm.repetitionSettings.title" isNew={showBadge} value={text} onPress={open} />;
}

/** The reminders are the team's, the same for all its events. */
function ReminderRow({ navigator }: ScreenContext) {
  const { openOver } = useContext(FormHostContext)!;
  // Only the first reminder is spelled out and the rest are counted: with three reminders, the row
  // shows the first one's text followed by "+ 2".
  const [first, ...others] = useStore(({ eventReminderSetting }) => eventReminderSetting.data);
  const isKnown = useStore(({ eventReminderSetting }) => eventReminderSetting.loaded);
  const isNew = useStore(({ reminderSettings }) => reminderSettings.showBadge);
  const more = others.length ? `  + ${others.length}` : '';
  // An empty list means "not set" only once the reminders have loaded. Before that the row shows
  // no value, so it doesn't claim something that may be wrong.
  const none = isKnown ? t('reminderNotSetting') : undefined;
  return (
    <LinkRow
      label="eventReminderTitle"
      isNew={isNew}
      value={first ? reminderText(first.interval) + more : none}
      onPress={() => openOver(() => navigator.push('reminderSetting'), [])}
    />
  );
}
