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
