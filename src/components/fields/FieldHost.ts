import { createContext } from 'react';
import type { RootState } from '@/store/kit/types';
import type { Observable } from '@/utils/observable';

/** What the screen's form does for its fields: see `FormHost`. */
interface FieldHost {
  isRestored: () => boolean;
  addCheck: (check: () => boolean) => () => void;
  refusals: Observable<readonly FormRefusal[]>;
}
/** What the server has refused of a form. */
export interface FormRefusal {
  /** The store keys that hold the form. */
  roots: readonly string[];
  error: unknown;
  /** The store when it was sent. */
  input: RootState;
}
export const FieldHostContext = createContext<FieldHost | null>(null);
