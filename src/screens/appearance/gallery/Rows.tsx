/*
 * Shows navigation, selection and action rows in their variants: with a value, a count, a mark for
 * new, disabled, dangerous or loading. Nearly all of them answer a press with the same snackbar;
 * the download row switches its own loading state instead. Texts from t() are looked up during the
 * render, once the translations are there.
 */
import { useState } from 'react';
import { showSnackbar } from '@/components/feedback/snackbar';
import { Form, Note, Section } from '@/components/layout/Form';
import { ActionRow, LinkRow, SelectRow } from '@/components/rows/Row';
import { t } from '@/i18n/t';

/**
 * Needs no state or props, so one function serves the rows and the section's help button alike.
 */
const press = () => showSnackbar('label.more');

/** Link and action rows. */
export function Rows() {
  const [isBusy, setBusy] = useState(false);
  return (
    <Form>
      <Section title="settings" menu>
        <LinkRow label="accountSettings" icon="person" onPress={press} />
        <LinkRow label="selectTheme" icon="palette" value={t('kolvane-dark')} onPress={press} />
        <LinkRow label="equipments" icon="sports-baseball" isNew onPress={press} />
        <LinkRow label="notifications" icon="notifications" count={12} onPress={press} />
        <LinkRow label="teamSettings" icon="team_settings" disabled onPress={press} />
      </Section>
      <Section title="event" note="attachFileGuideText" onHelp={press}>
        <SelectRow label="location" onPress={press} />
        <SelectRow label="opponentTeam" value="River Foxes Baseball Club of the Lower Valley" onPress={press} />
        <SelectRow label="players" value={'Ann\nBen\nKaito Tanaka\nDora'} onPress={press} />
      </Section>
      <Section>
        <ActionRow label="attachFile" icon="attach-file" onPress={press} />
        <ActionRow
          label="download"
          icon="file-download"
          loading={isBusy}
          onPress={() => {
            // Plays a download without doing one: the row shows as loading for two seconds and
            // then goes back to rest.
            setBusy(true);
            setTimeout(() => setBusy(false), 2000);
          }}
        />
        <ActionRow label="logout" icon="logout" danger onPress={press} />
        <ActionRow label={{ text: 'Ready text: 多摩川緑地野球場' }} onPress={press} />
      </Section>
      <Note>{t('attachFileGuideText')}</Note>
    </Form>
  );
}
