import { Pressable, Text, View } from 'react-native';
import { Button } from '@/components/Button';
import { ErrorView } from '@/components/ErrorView';
import { Form, Note, Section } from '@/components/Form';
import { IconButton } from '@/components/IconButton';
import { Label, Row } from '@/components/Row';
import { t } from '@/i18n/t';
import { animateNext } from '@/platform/animateNext';
import type { Screen, Walker } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { useSave } from '@/screens/kit/useSave';
import type { RootState } from '@/store/kit/types';
import { useStore } from '@/store/kit/use';
import { isJPTeam } from '@/store/shared/selectors';
import { styles } from '@/theme/theme';
import { reminderText } from '@/utils/reminders';
import { type Kind, kinds } from './kinds';

/** `updatedAt` is missing until a load has succeeded; with it, `error` is that of a save. */
const loadErrorOf = (state: RootState) =>
  [state.eventReminderSetting, state.equipmentReminderSetting].find((it) => it.error && !it.updatedAt)?.error;

/** The team's reminder settings. */
export const ReminderSetting: Screen = (walker) => {
  const { actions } = walker;
  const s = useStyles();
  const isBusy = useStore((state) => !!state.eventReminderSetting.loading || !!state.equipmentReminderSetting.loading);
  const hasWeather = useStore(isJPTeam);
  const loadError = useStore(loadErrorOf);
  const send = async () => {
    const outcomes = await Promise.all([
      actions.updateEquipmentReminderSettings(),
      actions.updateEventReminderSettings(),
    ]);
    return outcomes.find(({ ok }) => !ok) ?? outcomes[0];
  };
  const { save } = useSave({
    keys: ['eventReminderSetting.formData', 'equipmentReminderSetting.formData'],
    send,
    closes: 'atOnce',
  });
  useTopBar({ right: [{ text: 'saveNavButton', disabled: isBusy || !!loadError }], onPressAction: save });
  const reload = () => {
    void actions.fetchEquipmentReminderSettings();
    void actions.fetchEventReminderSettings();
  };
  if (loadError) return <ErrorView error={loadError} buttonText="retry" handleOnPress={reload} />;
  return (
    <Form busy={isBusy}>
      <View style={s.about}>
        <Text style={s.text}>{t('teamReminderSettingsBody')}</Text>
        <Note>{t('teamReminderSettingsBodySub')}</Note>
      </View>
      <Section
        title="eventReminderSubTitle"
        note={hasWeather ? 'eventReminderSettingsBody' : 'eventReminderSettingsBodyForeign'}
      >
        <Times of="event" {...walker} />
      </Section>
      <Section title="equipmentReminderSubTitle" note="equipmentReminderSettingsBody">
        <Times of="equipment" {...walker} />
      </Section>
    </Form>
  );
};

const MOST = 3;

function Times({ of, actions, navigator }: { of: Kind } & Walker) {
  const s = useStyles();
  const { Name, key } = kinds[of];
  const times = useStore((state) => state[key].formData);
  const { length } = times;
  const open = (index: number) => {
    actions.change(`${key}.selectedIndex`, index);
    return navigator.push({ name: 'reminderName', component: `${Name}ReminderIntervalSelect` });
  };
  const change = (run: () => unknown) => {
    animateNext();
    run();
  };
  return (
    <>
      {(length ? times : [{}]).map(({ interval }: { interval?: number }, i) => {
        const label = length ? `${t('reminderName')} ${i + 1}` : t('reminderName');
        const value = interval ? reminderText(interval) : t(length ? 'pleaseSelect' : 'reminderNotSetting');
        return (
          // biome-ignore lint/suspicious/noArrayIndexKey: a time is known by its place alone
          <Row key={i}>
            <Pressable role="button" style={s.time} onPress={() => open(i)}>
              <Label text={label} />
              <Text style={[s.value, !interval && length > 0 && s.faint]}>{value}</Text>
            </Pressable>
            {length > 1 && (
              <IconButton
                icon="clear"
                name={`${t('label.remove')}: ${label}`}
                onPress={() => change(() => actions[`delete${Name}ReminderSetting`](i))}
              />
            )}
          </Row>
        );
      })}
      {length > 0 && length < MOST && (
        <Button type="flat" text="reminderAdd" onPress={() => change(actions[`add${Name}ReminderSetting`])} />
      )}
    </>
  );
}

const useStyles = styles((colors) => ({
  about: { paddingTop: 16 },
  text: { marginHorizontal: 16, fontSize: 14, lineHeight: 20, color: colors.primaryText },
  time: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 48 },
  value: { flex: 1, fontSize: 16, lineHeight: 22, textAlign: 'right', color: colors.secondaryText },
  faint: { color: colors.hintText },
}));
