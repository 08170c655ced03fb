export interface EquipmentRecord {
  id: number;
  name: string;
  description: string;
  required: boolean;
  /** The owner; 0: none. */
  teamMemberId: number;
  memberName: string;
  memberProfileImage: string;
}

// Request bodies

/** An update sends the whole record. Without `teamMemberId` the item has no owner. */
export interface EquipmentChange extends Omit<EquipmentRecord, 'id' | 'teamMemberId'> {
  id?: number;
  teamMemberId?: number;
}
