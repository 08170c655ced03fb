import { type ApiError, getErrorMessage } from '@/api/errors';
import type {
  AppleIdentity,
  ChatToken,
  FacebookIdentity,
  FieldError,
  MessageBody,
  TwitterIdentity,
  UnknownUser,
  User,
} from '@/api/records';
import type { FormFile } from '@/utils/files';
import { refillForm } from '../kit/recordForm';
import { cancelsRequests, set, slice, storeError } from '../kit/slice';

/** The step that the sign-in screen shows. Without one it shows its start page. */
export type AuthScene =
  'signupWithEmail' | 'loginWithEmail' | 'resetPassword' | 'confirmEmail' | 'welcome' | 'onboarding';

/** `password` holds the new password, and only while its form is open. */
type SignedInUser = User & { password?: string };

export interface AuthState {
  /** A session is established. */
  loaded: boolean;
  loading?: boolean;
  user: SignedInUser | null;
  /** The chat client's sign-in token. */
  token: string | null;
  formData: User | null;
  /** What that was filled from. */
  formOriginal?: User;
  underEditing: boolean;
  error?: FieldError[] | Partial<ApiError>;
  loggingIn?: boolean;
  loggingOut?: boolean;
  updating?: boolean;
  updated?: boolean;
  updatedAt?: number;
  deleting?: boolean;
  /** A message from the server. The screen that shows it also removes it. */
  message?: string;
  scene?: AuthScene | false;
  /** A social identity without an account yet: the next sign-up links it. */
  facebook?: FacebookIdentity;
  twitter?: TwitterIdentity;
  apple?: AppleIdentity;
  termsOfServiceModal?: boolean;
}

const initial = (): AuthState => ({ loaded: false, user: null, token: null, formData: null, underEditing: false });

const noIdentity = { facebook: undefined, twitter: undefined, apple: undefined };
const signedIn = (s: AuthState, { data }: { data: User }) =>
  set(s, { loggingIn: false, loaded: true, user: data, ...noIdentity });
const signInFailed = storeError<AuthState>({ loggingIn: false, loaded: false, user: null });
const withoutPassword = (user: SignedInUser | null) => user && { ...user, password: undefined };
/** With a newer copy of the user. Their open forms keep what was typed. */
const withUser = (s: AuthState, user: User) =>
  set(s, {
    user: s.user?.password === undefined ? user : { ...user, password: s.user.password },
    ...(s.formData && refillForm({ formData: s.formData, formOriginal: s.formOriginal }, user)),
  });
const updatedFields = () => ({ updating: false, updated: true, updatedAt: Date.now() });

export const hasAccount = (user: User | UnknownUser): user is User => user.id !== 0;

export const auth = slice('auth', initial, {
  LOAD: { loading: true, error: undefined },
  LOAD_SUCCESS: (s, { data }: { data: User }) => set(withUser(s, data), { loading: false, loaded: true }),
  LOAD_FAIL: storeError({ loading: false, loaded: false }),
  LOGIN: { loggingIn: true, loaded: false, error: undefined },
  LOGIN_SUCCESS: (s, { data }: { data: User | UnknownUser }) =>
    hasAccount(data) ? signedIn(s, { data }) : set(s, { loggingIn: false }),
  LOGIN_FAIL: signInFailed,
  /** The next account isn't linked to the identity of this attempt: it may be somebody else's. */
  CANCEL_SIGN_IN: cancelsRequests((s) => set(s, { loggingIn: s.loggingIn && false, ...noIdentity })),
  LOGOUT: { loggingOut: true, loaded: false },
  LOGOUT_SUCCESS: initial,
  LOGOUT_FAIL: storeError({}),
  LOGOUT_DONE: { loggingOut: false },
  SET_FACEBOOK: (s, { data }: { data: FacebookIdentity }) => set(s, { facebook: data }),
  SET_TWITTER: (s, { data }: { data: TwitterIdentity }) => set(s, { twitter: data }),
  SET_APPLE: (s, { data }: { data: AppleIdentity }) => set(s, { apple: data }),
  CREATE: { loggingIn: true, loaded: false, error: undefined },
  CREATE_SUCCESS: signedIn,
  CREATE_FAIL: signInFailed,
  CONFIRM_EMAIL_SUCCESS: { loggingIn: false, loaded: false },
  UPDATE: { updating: true, updated: false, error: undefined },
  UPDATE_SUCCESS: (s, { data }: { data: User }) => set(withUser(s, data), updatedFields()),
  UPDATE_EMAIL_SUCCESS: (s, { data }: { data: MessageBody }) => set(s, { ...updatedFields(), message: data.message }),
  CHANGE_PASSWORD_SUCCESS: (s) => set(s, updatedFields()),
  UPDATE_FAIL: storeError({ updating: false, updated: false }),
  RESET_PASSWORD: {},
  RESET_PASSWORD_SUCCESS: (s, { data }: { data: MessageBody }) => set(s, { message: data.message }),
  RESET_PASSWORD_FAIL: (s, { error }: { error: unknown }) => set(s, { message: getErrorMessage(error) }),
  TOGGLE_SCENE: (s, { scene }: { scene: AuthState['scene'] }) => set(s, { scene }),
  DELETE: { deleting: true, error: undefined },
  DELETE_SUCCESS: { loading: false, loaded: true },
  DELETE_FAIL: storeError({ deleting: false }),
  LOAD_CUSTOM_TOKEN_SUCCESS: (s, { data }: { data: ChatToken }) =>
    set(s, { loading: false, loaded: true, token: data.token }),
  /** Only the chat needs the token: the user stays signed in. */
  LOAD_CUSTOM_TOKEN_FAIL: {},
  SET_FORMDATA: (s) => {
    const user = withoutPassword(s.user);
    return set(s, { user, formData: user, formOriginal: user ?? undefined, underEditing: false, error: undefined });
  },
  CHECK_EDITED: (s, { files }: { files: { data: FormFile[] } }) => set(s, { underEditing: isEdited(s, files) }),
});

function isEdited({ formOriginal, formData }: AuthState, files: { data: FormFile[] }) {
  if (!formOriginal || !formData) return false;
  const fields = ['name', 'email', 'birthday', 'gender'] as const;
  return files.data.some(({ id }) => !id) || fields.some((field) => formOriginal[field] !== formData[field]);
}
