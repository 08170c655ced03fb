/*
 * Lists the simple ways to repeat a new event and leads to the screen for custom ones. A tap on a
 * simple choice takes effect at once and goes back, without a SAVE. The tick is worked out from
 * `data` and the `isCustomSetting` flag, which both this screen and the custom one write.
 */
import { Form, Note, Section } from '@/components/layout/Form';
import { ActionRow, LinkRow, ValueRow } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { RepetitionType, repetitionText } from '@/store/events/repetition';
import { useStore } from '@/store/kit/hooks';

/** Picks how a new event repeats. */
export const RepetitionSettingsIntervalView: Screen = ({ actions, getState, navigator }) => {
  const isCustomSetting = useStore((state) => state.eventRepetitionSettings.isCustomSetting);
  const text = useStore(repetitionText);
  // `repetitionType` counts only while `isRepetition` is on; otherwise the row for not repeating
  // is the current one.
  const current = useStore(({ eventRepetitionSettings: { data } }) =>
    data.isRepetition ? data.repetitionType : 'none',
  );
  // A custom setting also has a type. Without the flag, "every 2 weeks" would tick the weekly row
  // as well as its own.
  const isCurrent = (type: RepetitionType | 'none') => !isCustomSetting && current === type;
  const repeat = (type: RepetitionType) => {
    const { startsAt, endsAt } = getState().event.formData;
    // Without both times the tap does nothing, and the screen stays open.
    if (!startsAt || !endsAt) return;
    // No weekdays and a period of 1 replace what a custom setting may have held.
    actions.setEventRepetitionSettings(type, [], 1);
    actions.change('eventRepetitionSettings.isCustomSetting', false);
    void navigator.pop();
  };
  const once = () => {
    actions.resetEventRepetitionSettings();
    void navigator.pop();
  };
  return (
    <Form>
      <Section>
        {isCustomSetting && <ValueRow selected label={{ text }} />}
        <ActionRow label="eventForm.repetitionSettings.notRepeat" selected={isCurrent('none')} onPress={once} />
        <ActionRow
          label="eventRepetitionSettings.daily"
          selected={isCurrent(RepetitionType.Day)}
          onPress={() => repeat(RepetitionType.Day)}
        />
        <ActionRow
          label="eventRepetitionSettings.weekly"
          selected={isCurrent(RepetitionType.Week)}
          onPress={() => repeat(RepetitionType.Week)}
        />
        <LinkRow
          label={{ text: `${t('eventRepetitionSettings.custom.label')}...` }}
          onPress={() => navigator.push('repetitionSettingsCustomInterval')}
        />
      </Section>
      <Note>{t('eventRepetitionSettings.remarks')}</Note>
    </Form>
  );
};
// The custom screen edits `formData`, and the way to it leads through this screen.
RepetitionSettingsIntervalView.prepare = ({ actions }) => actions.setEventRepetitionSettingsFormData();
