/**
 * Maps the name of each screen to a function that loads it. Nothing is imported until such a
 * function is called, so listing a screen here doesn't pull in its code. The promise of the module
 * is turned into one of the component itself, picked by its export name; the key, the path and
 * that export have to be changed together when a screen is renamed.
 */
export const screens = {
  AddFamilyMembers: () => import('./AddFamilyMembers').then((m) => m.AddFamilyMembers),
  AddTeamMember: () => import('./AddTeamMember').then((m) => m.AddTeamMember),
  AddTeamMembers: () => import('./AddTeamMembers').then((m) => m.AddTeamMembers),
  CreateTeamMemberIntroductionSlide: () =>
    import('./CreateTeamMemberIntroductionSlide').then((m) => m.CreateTeamMemberIntroductionSlide),
  EditTeamMember: () => import('./EditTeamMember').then((m) => m.EditTeamMember),
  FamilyMembers: () => import('./FamilyMembers').then((m) => m.FamilyMembers),
  Guests: () => import('./Guests').then((m) => m.Guests),
  Members: () => import('./Members').then((m) => m.Members),
  SelectAddingTeamMembersMethods: () =>
    import('./SelectAddingTeamMembersMethods').then((m) => m.SelectAddingTeamMembersMethods),
  SelectContacts: () => import('./SelectContacts').then((m) => m.SelectContacts),
  TeamMember: () => import('./TeamMember').then((m) => m.TeamMember),
  TeamMemberApplication: () => import('./TeamMemberApplication').then((m) => m.TeamMemberApplication),
  TeamMemberApplications: () => import('./TeamMemberApplications').then((m) => m.TeamMemberApplications),
  TeamMembers: () => import('./TeamMembers').then((m) => m.TeamMembers),
};
