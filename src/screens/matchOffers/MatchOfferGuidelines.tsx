import { SpecView } from '@/components/text/SpecView';
import { appConfig } from '@/config/appConfig';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';

/** The rules that offers, applications and comments must keep. */
export const MatchOfferGuidelines: Screen = () => (
  <SpecView
    items={([0, 1, 2, 3, 4, 5] as const).map((i) => t(`matchmaking.guidelines.${i}`))}
    link={`${appConfig.protocol}://${appConfig.domain}/terms.html`}
  />
);
