/*
 * Feeds the bout kind and the per-game point kind to the shared entry factories, giving two forms
 * and one detail screen.
 */
import { entryDetailOf } from '@/screens/shared/scoreEntries/entryDetailOf';
import { entryFormOf } from '@/screens/shared/scoreEntries/entryFormOf';
import { boutKind } from './boutKind';
import { boutPointKind } from './boutPointKind';

export const BoutForm = entryFormOf(boutKind);
export const BoutPointForm = entryFormOf((game) => boutPointKind(game));
export const GeneralCombatSportsDetail = entryDetailOf((game) => boutPointKind(game));
