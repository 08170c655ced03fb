/**
 * Maps screen names to functions that import a screen's module when called, so its code need not
 * load before then. Each picks one named export, and screens that share a module, such as the two
 * forms, load it once.
 */
export const screens = {
  Equipments: () => import('./Equipments').then((m) => m.Equipments),
  // Both this name and the next lead to the same component.
  Equipment: () => import('./EquipmentDetail').then((m) => m.EquipmentDetail),
  EquipmentDetail: () => import('./EquipmentDetail').then((m) => m.EquipmentDetail),
  AddEquipment: () => import('./EquipmentForm').then((m) => m.AddEquipment),
  EditEquipment: () => import('./EquipmentForm').then((m) => m.EditEquipment),
  SelectTeamMembers: () => import('./SelectTeamMembers').then((m) => m.SelectTeamMembers),
  EquipmentAttendanceStatus: () => import('./EquipmentAttendanceStatus').then((m) => m.EquipmentAttendanceStatus),
  EquipmentSpec: () => import('./help').then((m) => m.EquipmentSpec),
  RequiredEquipmentSpec: () => import('./help').then((m) => m.RequiredEquipmentSpec),
};
