/*
 * Sends the signed-in user's account changes to the server: profile, mail address, password and
 * deletion. Each thunk wraps a `write` on the `auth` slice in `once`, with a key that names the
 * action and, except for deletion, the state it depends on. The values sent are read from the
 * store and not from arguments, so the form or the new password must be in the state before the
 * thunk is dispatched.
 */
import { multipart } from '@/api/multipart';
import type { Message, User } from '@/api/records';
import { del, put } from '@/api/rest';
import { once } from '../kit/once';
import type { RootState, Thunk } from '../kit/types';
import { write } from '../kit/write';
import { auth } from './authTable';
import { answerOf } from './calls';

/**
 * Without a user this would give `users/undefined`, so its callers all have a `need` that demands
 * one. For id 7 and '/email' it gives `users/7/email`.
 */
const userPath = (s: RootState, path = '') => `users/${s.auth.user?.id}${path}`;
const isSignedIn = (s: RootState) => s.auth.user;
const hasForm = (s: RootState) => s.auth.user && s.auth.formData;

export const updateUser = (): Thunk =>
  once(
    (s) => ['updateUser', s.auth.formData, s.files.data],
    write(auth, {
      begin: 'UPDATE',
      need: hasForm,
      send: async (s) => {
        const { name, email, birthday, gender } = s.auth.formData!;
        // Files that already have an id are left out of the upload.
        const files = s.files.data.filter(({ id }) => !id);
        // A missing birthday goes out as the text 'null', while an empty string is sent as it is.
        const form = multipart({ name, email, birthday: birthday ?? 'null', gender, files });
        return answerOf<User>(await put(userPath(s), form));
      },
      input: (s) => [s.files.data],
      clearForm: (actions) => actions.clearFiles(),
    }),
  );

/** The address changes once its owner has confirmed it by mail. */
export const updateUserEmail = (): Thunk =>
  once(
    (s) => ['updateUserEmail', s.auth.formData],
    write(auth, {
      begin: 'UPDATE',
      need: hasForm,
      ok: 'UPDATE_EMAIL_SUCCESS',
      send: async (s) => answerOf<Message>(await put(userPath(s, '/email'), { email: s.auth.formData?.email })),
    }),
  );

export const changePassword = (): Thunk =>
  once(
    (s) => ['changePassword', s.auth.user],
    write(auth, {
      begin: 'UPDATE',
      need: isSignedIn,
      ok: 'CHANGE_PASSWORD_SUCCESS',
      // `void` drops the reply, but the `await` still passes a rejection on to `write`.
      send: async (s) => void (await answerOf(await put('changePassword', { password: s.auth.user?.password }))),
    }),
  );

export const deleteAccount = (): Thunk =>
  once(
    () => ['deleteAccount'],
    write(auth, {
      begin: 'DELETE',
      need: isSignedIn,
      send: (s) => del(userPath(s)),
      then: (_, actions) => actions.logout(),
    }),
  );
