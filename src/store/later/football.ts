/*
 * Builds the initial state of a substitution from a general game entry with a period, a time, a
 * description and request flags.
 */
import { slice } from '../kit/slice';

interface Entry {
  id?: number;
  period: number;
  time: number;
  description: string;
  opponentId?: number;
  createdAt?: string;
  updatedAt?: string | number;
  loaded: boolean;
  creating: boolean;
  updating: boolean;
  error?: unknown;
}
/**
 * Returns a new object on each call. It is spread first in the substitution, so fields listed
 * after it would win over these defaults.
 */
const emptyEntry = (): Entry => ({
  period: 0,
  time: 0,
  description: '',
  loaded: false,
  creating: false,
  updating: false,
});

interface Substitution extends Entry {
  /** 1 in football; baseball has four kinds. */
  substitutionType: number;
  outCount: number;
  inning?: string | number;
  opponentSubstitution: boolean;
  out?: unknown;
  in?: unknown;
}
export const substitutionSlice = slice(
  'substitution',
  (): Substitution => ({ ...emptyEntry(), substitutionType: 1, outCount: 0, opponentSubstitution: false }),
  {},
);
