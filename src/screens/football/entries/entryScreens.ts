/*
 * Makes a detail page and a form out of each entry kind, once, when the module loads. The kinds
 * are handed over as functions, not called here.
 */
import { entryDetailOf } from '@/screens/shared/scoreEntries/entryDetailOf';
import { entryFormOf } from '@/screens/shared/scoreEntries/entryFormOf';
import { cardKind, goalKind, substitutionKind } from './kinds';

export const Goal = entryDetailOf(goalKind);
export const GoalForm = entryFormOf(goalKind);
export const ViewCard = entryDetailOf(cardKind);
export const CardForm = entryFormOf(cardKind);
export const Substitution = entryDetailOf(substitutionKind);
export const SubstitutionForm = entryFormOf(substitutionKind);
