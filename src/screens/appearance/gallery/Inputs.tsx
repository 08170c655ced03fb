/*
 * Shows the input components inside one form, with a stand-alone form host around them for the
 * date fields. Rows with a model name a path in the store and need no value or handler here. The
 * fields and the count buttons take a value and a callback from local state instead, which is gone
 * once the page unmounts. What is typed into a model row can therefore outlast the page, as the
 * store lives above it.
 */
import { useState } from 'react';
import { showSnackbar } from '@/components/feedback/snackbar';
import {
  ChoiceField,
  ChoiceRow,
  CountButtons,
  CountInput,
  SwitchField,
  SwitchRow,
  TextField,
  TextRow,
  TimeInput,
} from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import { type FormHost, FormHostContext } from '@/navigation/useOwnForm';
import { DateField, DateRangeRows, DateRow } from '@/screens/shared/dates/DateRow';
import { useStore } from '@/store/kit/hooks';

/**
 * Kept outside the function so that each call of refused returns the same array, and a render
 * doesn't bring a new list of errors.
 */
const refusals = [{ fieldNames: ['title'], message: 'Title is too short (at least 2 characters).' }];
const refused = () => refusals;
/**
 * A function, because t() has to run after the translations are loaded. This module is evaluated
 * before that, so a plain constant would look the texts up too early.
 */
const levels = () =>
  [
    ['team', t('members')],
    ['fan', t('membersAndFollowers')],
  ] as const;

/** What dates in browsers ask of the form that they are in. The gallery has none. */
const noForm = {
  // Returns a function in its turn, so a caller that keeps the result to undo its check has
  // something to call.
  addCheck: () => () => {},
  getInput: () => undefined,
  isOpen: () => false,
  setInput() {},
  // Runs the callback at once, as there is no navigation here to wait for. The cast hides that
  // other members of FormHost are left out: a component that comes to need one finds undefined.
  whenInView: (run) => run(),
} as Partial<FormHost> as FormHost;

/** Input rows. */
export const Inputs = () => (
  <FormHostContext value={noForm}>
    <InputRows />
  </FormHostContext>
);

function InputRows() {
  // Undefined until a day is picked, then an ISO string made from the picked date.
  const [date, setDate] = useState<string>();
  const [text, setText] = useState('');
  const [isOn, setOn] = useState(true);
  const [count, setCount] = useState(3);
  // Undefined means that nothing is chosen, which differs from 0, the first of the 61 choices (0
  // to 60).
  const [number, setNumber] = useState<number>();
  // The switch row below writes this same path, so turning it on brings in the followers row, and
  // turning it off removes it.
  const isGame = useStore((state) => state.event.formData.isGame);
  return (
    <Form>
      <Section title="event">
        <TextRow model="event.formData.title" placeholder="title" maxLength={60} errors={refused} />
        <TextRow model="event.formData.content" placeholder="description" tall />
        <SwitchRow model="event.formData.isGame" label="game" />
        {isGame && <ChoiceRow model="event.formData.publishLevel" label="followers" choices={levels() as never} />}
        <DateRangeRows from="event.formData.startsAt" to="event.formData.endsAt" time />
        <DateRow model="event.formData.startsAt" label="allDay" />
      </Section>
      <Section title="login">
        <TextRow
          model="credentials.email"
          placeholder="email"
          keyboardType="email-address"
          autoCapitalize="none"
          autoComplete="email"
        />
        <TextRow model="credentials.password" placeholder="password" secureTextEntry autoComplete="current-password" />
      </Section>
      <Section title="score">
        <TextRow model="scoreForm.data.recap" label="players" placeholder="playerNameOrNumber" />
        <CountInput model="scoreForm.data.us" label="goals" placeholder="0" selectTextOnFocus />
        <TimeInput minutes="player.name" seconds="player.number" label="time" />
        <CountButtons
          label="goals"
          value={count}
          onLess={() => setCount(count - 1)}
          onMore={() => setCount(count + 1)}
        />
      </Section>
      <Section title="settings" note="attachFileGuideText">
        <SwitchField label="emailNotification" value={isOn} onChange={setOn} note="attachFileGuideText" />
        <SwitchField label="notifications" value disabled onChange={setOn} />
        <TextField placeholder="playerNameOrNumber" value={text} onChange={setText} />
        <DateField
          label={{ text: 'A day, empty at first' }}
          value={date}
          start="1990-01-01"
          onPick={(picked) => setDate(picked.toISOString())}
        />
        <ChoiceField
          label="period"
          choices={Array.from({ length: 61 }, (_, i) => [i, String(i)])}
          value={number}
          onChange={(next) => {
            // The snackbar uses the argument, since the state still holds the old number until the
            // next render.
            setNumber(next);
            showSnackbar(`${next}`);
          }}
        />
      </Section>
    </Form>
  );
}
