import { appConfig } from '@/config/appConfig';
import { logMissingSetting } from '@/config/logMissingSetting';
import { postReport } from './postReport';

export type SignInMethod = 'Email' | 'Facebook' | 'Apple' | 'Twitter';

/** The analytics service's events with their parameters. The `method` of an invitation or a share is the chosen app. */
interface AnalyticsEvents {
  login: { method: SignInMethod };
  sign_up: { method: SignInMethod };
  create_team: { team_id: number; user_id?: number | null };
  invite: { method: string };
  'invite/follower': { method: 'LINE' | 'Facebook' };
  share: { content_type: 'event' | 'score'; item_id: string; method: string };
}

/** Tells the analytics service of something that has succeeded. Taps and screens go to `addUserActivity`. */
export function logEvent<Name extends keyof AnalyticsEvents>(name: Name, params: AnalyticsEvents[Name]) {
  if (appConfig.analyticsEventsURL) void postReport(appConfig.analyticsEventsURL, { name, params });
  else logMissingSetting('Analytics events', 'EXPO_PUBLIC_ANALYTICS_EVENTS');
}
