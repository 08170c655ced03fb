import { useContext } from 'react';
import { TextRow } from '@/components/fields';
import { Section } from '@/components/layout/Form';
import { LinkRow, SelectRow } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import type { Navigator } from '@/navigation/screen';
import { FormHostContext } from '@/navigation/useOwnForm';
import { useStore } from '@/store/kit/hooks';

interface SharingSectionProps {
  navigator: Navigator;
  /** With it, the section has a heading of its own. */
  onHelp?: () => void;
  onChooseLevel: () => unknown;
}

/** The event form's publish level and its message to followers. */
export function SharingSection({ navigator, onHelp, onChooseLevel }: SharingSectionProps) {
  const { openOver } = useContext(FormHostContext)!;
  const level = useStore(({ event }) => event.formData.publishLevel);
  return (
    <Section title={onHelp && 'eventForm.publishStatus.section'} onHelp={onHelp}>
      <SelectRow
        label="eventForm.publishStatus.level.label"
        value={t(level ? `eventForm.publishStatus.${level}` : 'eventForm.publishStatus.level.placeholder')}
        onPress={onChooseLevel}
      />
      {level === 'fan' && (
        <>
          <LinkRow
            label="eventForm.publishStatus.manageFollowers"
            // From there the team can be published, by a form that has files too.
            onPress={() => openOver(() => navigator.push('manageFollowers'), ['files'])}
          />
          <TextRow
            tall
            model="event.formData.messageToFollowers"
            placeholder="eventForm.publishStatus.message.placeholder"
          />
        </>
      )}
    </Section>
  );
}
