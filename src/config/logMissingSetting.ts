const told = new Set<string>();

/** Says in the log, once, what the app does without because a setting or an SDK is missing. */
export function logMissingSetting(service: string, setting: string) {
  if (told.has(setting)) return;
  told.add(setting);
  console.info(`${service}: off, as ${setting} is missing (docs/settings.md)`);
}
