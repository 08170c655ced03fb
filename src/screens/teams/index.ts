/**
 * Maps the name of each screen to a function that loads its module and resolves to the component.
 * Nothing is imported before such a function is called, and a repeated call gets the module that
 * is already loaded. A static import of one of these modules would undo that for its screen.
 * `then` picks the component by its export name, so renaming a component means changing its entry
 * too.
 */
export const screens = {
  AddTeam: () => import('./AddTeam').then((m) => m.AddTeam),
  Welcome: () => import('./Welcome').then((m) => m.Welcome),
  Sports: () => import('./Sports').then((m) => m.Sports),
  Teams: () => import('./Teams').then((m) => m.Teams),
  JoinTeam: () => import('./JoinTeam').then((m) => m.JoinTeam),
  CreateTeamEnterName: () => import('./create/CreateTeamEnterName').then((m) => m.CreateTeamEnterName),
  CreateTeamSelectType: () => import('./create/CreateTeamSelectType').then((m) => m.CreateTeamSelectType),
  CreateTeamEnterAttributes: () =>
    import('./create/CreateTeamEnterAttributes').then((m) => m.CreateTeamEnterAttributes),
  CreateTeamHomePage: () => import('./create/CreateTeamHomePage').then((m) => m.CreateTeamHomePage),
  CreateTeamInviteMembers: () => import('./create/CreateTeamInviteMembers').then((m) => m.CreateTeamInviteMembers),
  EditTeamProfile: () => import('./profile/EditTeamProfile').then((m) => m.EditTeamProfile),
  FillOptionalTeamInfo: () => import('./profile/FillOptionalTeamInfo').then((m) => m.FillOptionalTeamInfo),
  TeamSettings: () => import('./settings/TeamSettings').then((m) => m.TeamSettings),
  ChatSettings: () => import('./settings/ChatSettings').then((m) => m.ChatSettings),
  TeamInfo: () => import('./settings/TeamInfo').then((m) => m.TeamInfo),
  Information: () => import('./settings/Information').then((m) => m.Information),
};
