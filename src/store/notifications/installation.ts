/*
 * Registers the device's push token with the server and then loads the server's record of that
 * token. The two replies live in separate slices, so a failed lookup does not undo a successful
 * registration. `createInstallation` starts both steps, the lookup only after the registration has
 * succeeded.
 */
import { Platform } from 'react-native';
import type { Installation } from '@/api/records';
import { get, post } from '@/api/rest';
import { type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { write } from '../kit/write';

/** This device's registration for push notifications. */
interface InstallationState {
  creating?: boolean;
  created: boolean;
  data: Partial<Installation>;
  updatedAt?: number;
  error?: unknown;
}
const installation = slice('installation', (): InstallationState => ({ created: false, data: {} }), {
  CREATE: { creating: true, error: undefined },
  // The reply replaces `data` as a whole. `created` keeps its earlier value while a request runs
  // and turns false only when one fails.
  CREATE_SUCCESS: (s, { data }: { data: Installation }) =>
    set(s, { creating: false, created: true, updatedAt: Date.now(), data }),
  CREATE_FAIL: storeError<InstallationState>({ creating: false, created: false }),
});

export { installation as installationSlice };
export const createInstallation = (deviceToken?: string): Thunk =>
  write(installation, {
    input: () => [deviceToken],
    failureText: null,
    begin: 'CREATE',
    // `deviceToken` is optional, and `then` below asserts that it is set, which rests on this
    // condition.
    need: () => deviceToken,
    send: () => post('installations', { deviceToken, deviceType: Platform.OS }),
    // `void` discards the result of the lookup, so the registration does not depend on how it
    // ends.
    then: (_, actions) => void actions.fetchInstance(deviceToken!),
  });

/** The server's registration record of the push token. */
type InstanceState = LoadState<Partial<Installation>>;
export const instanceSlice = slice(
  'instance',
  (): InstanceState => ({ loaded: false, data: {} }),
  loadReducers<InstanceState>(),
);
export const fetchInstance = (deviceToken: string): Thunk =>
  read(instanceSlice, { begin: 'LOAD', need: () => deviceToken, send: () => get(`iid/info/${deviceToken}`) });
