/*
 * Offers a menu with the terms and the privacy policy, and defines the two web pages that its
 * links push by route name.
 */
import { Form, Section } from '@/components/layout/Form';
import { LinkRow } from '@/components/rows/Row';
import { appConfig } from '@/config/appConfig';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { RetryableWebPage } from './RetryableWebPage';

/**
 * The form stays busy as long as the store has no current team with an id.
 */
export const AboutApp: Screen = ({ navigator }) => (
  <Form busy={useStore(({ currentTeam }) => !currentTeam.id)}>
    <Section menu>
      <LinkRow label="terms" onPress={() => navigator.push('terms')} />
      <LinkRow label="privacy" onPress={() => navigator.push('privacy')} />
    </Section>
  </Form>
);

/**
 * Put together once, when the module loads, from the configured protocol and domain.
 */
const server = `${appConfig.protocol}://${appConfig.domain}`;

export const Terms: Screen = () => <RetryableWebPage url={`${server}/terms.html`} name={t('terms')} />;
export const Privacy: Screen = () => <RetryableWebPage url={`${server}/privacy.html`} name={t('privacy')} />;
