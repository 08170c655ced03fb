import { appConfig } from '@/config/appConfig';
import { postReport } from './postReport';

/** How long a report may hold up the phone's own handling of the crash. */
const REPORT_TIMEOUT_MS = 3000;

const identity: { userId?: string; teamId?: string } = {};
export const setUserId = (id?: number | null) => {
  identity.userId = id == null ? undefined : String(id);
};
export const setTeamId = (id?: number | null) => {
  identity.teamId = id == null ? undefined : String(id);
};

/** Sends an error to the crash service, with the current user and team. */
export async function reportCrash(thrown: unknown): Promise<void> {
  if (!appConfig.crashReports) return;
  const error = thrown instanceof Error ? thrown : new Error(String(thrown || 'Unknown'));
  const report = { name: `App Fatal: ${error.message}`, stack: error.stack, ...identity };
  await postReport(appConfig.crashReports, report, REPORT_TIMEOUT_MS);
}
