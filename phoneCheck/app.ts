/*
 * Reads app.json from the working directory once, when this module is first loaded.
 */
import { readFileSync } from 'node:fs';

export const PLATFORMS = ['ios', 'android'] as const;
export type Platform = (typeof PLATFORMS)[number];

export const appConfig: { name: string; version: string; scheme: string } = JSON.parse(
  readFileSync('app.json', 'utf8'),
).expo;
