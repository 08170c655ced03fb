import { SpecView } from '@/components/text/SpecView';
import { appConfig } from '@/config/appConfig';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';

/** Presents match offers to somebody who is picking an opponent. */
export const MatchOfferIntroduction: Screen = () => (
  <SpecView
    items={([0, 1, 2, 3, 4, 5, 6] as const).map((i) => t(`matchmaking.introduction.${i}`))}
    link={`${appConfig.zendeskURL}hc/ja`}
  />
);
