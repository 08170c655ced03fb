/**
 * Maps screen names to functions that import the screen's module and resolve to the component
 * itself, not to the module. Reading the table loads nothing; a screen's import starts when its
 * function is called.
 */
export const screens = {
  RegistrationNotes: () => import('./RegistrationNotes').then((m) => m.RegistrationNotes),
  AccountSettings: () => import('./AccountSettings').then((m) => m.AccountSettings),
  EditProfile: () => import('./EditProfile').then((m) => m.EditProfile),
  UpdateEmail: () => import('./UpdateEmail').then((m) => m.UpdateEmail),
  ChangePassword: () => import('./ChangePassword').then((m) => m.ChangePassword),
  DeleteAccount: () => import('./DeleteAccount').then((m) => m.DeleteAccount),
  QuestionnaireUser: () => import('./QuestionnaireUser').then((m) => m.QuestionnaireUser),
  QuestionnaireTeam: () => import('./QuestionnaireTeam').then((m) => m.QuestionnaireTeam),
};
