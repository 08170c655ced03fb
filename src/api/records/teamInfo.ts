// A team's locations, opponents, seasons and tournaments.
import type { NullFloat64, NullString } from './common';

export interface LocationRecord {
  id: number;
  teamId: number;
  name: string;
  description: string;
  address: string;
  website: string;
  /** For "Japan" the app offers a parking search. */
  country: string;
  placeId: NullString;
  latitude: NullFloat64;
  longitude: NullFloat64;
}

export interface PlaceSuggestion {
  name: string;
  address: string;
  placeId: string;
}

export interface PlaceDetails {
  address?: string;
  website?: string;
  phoneNumber?: string;
  location?: { lat: number; lng: number };
}

export interface OpponentRecord {
  id: number;
  name: string;
  description: string;
  /** "individual" for a single player; anything else is a team. */
  opponentType: string;
  deletedAt?: string;
}

export interface OpponentMemberInput {
  name: string;
  number: string;
  position: string;
  bio: string;
}
export interface OpponentMemberRecord extends OpponentMemberInput {
  id: number;
  profileImage: string;
  opponentId: number;
  opponentName: string;
}

export interface SeasonRecord {
  id: number;
  name: string;
  description: string;
  startsAt: string;
  endsAt: string;
}

export interface TournamentRecord {
  id: number;
  name: string;
  description: string;
}

// Request bodies
