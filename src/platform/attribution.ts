import { appConfig } from '@/config/appConfig';
import { logMissingSetting } from '@/config/logMissingSetting';
import { postReport } from './postReport';

/**
 * `onAttribution` is for the campaign that led to this install. Only an attribution service's native SDK can tell that,
 * and the app includes none, so it is never called and teams are created without attribution fields.
 */
export function startAttribution(_onAttribution: (attribution: Record<string, string>) => void) {
  logMissingSetting('Install attribution', 'an attribution SDK');
}

type AttributionEvent = 'SIGNUP' | 'LOGIN' | 'CREATE_TEAM' | 'INVITE' | 'POST' | 'CREATE_EVENT' | 'SHARE';

/** Tells the attribution service of something that has succeeded, by the event's token. */
export function trackAttribution(event: AttributionEvent) {
  const { attributionURL, ADJUST_APP_TOKEN: appToken, ADJUST_ENV: environment } = appConfig;
  const eventToken = appConfig[`ADJUST_EVENT_${event}`];
  if (!attributionURL) logMissingSetting('Attribution events', 'EXPO_PUBLIC_ATTRIBUTION_EVENTS');
  else if (!appToken) logMissingSetting('Attribution events', 'EXPO_PUBLIC_ATTRIBUTION_APP_TOKEN');
  else if (!eventToken) logMissingSetting(`Attribution of ${event}`, `${event} in EXPO_PUBLIC_ATTRIBUTION_TOKENS`);
  else void postReport(attributionURL, { appToken, environment, eventToken });
}
