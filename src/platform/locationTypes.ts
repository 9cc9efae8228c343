export interface Coordinates {
  latitude: number;
  longitude: number;
  accuracy: number | null;
  altitude: number | null;
  heading: number | null;
  speed: number | null;
}

export interface Position {
  coords: Coordinates;
  /** The position comes from a mock-location app (Android). */
  isMocked: boolean;
  timestamp: number;
}

export interface PositionOptions {
  highAccuracy?: boolean;
  /** Milliseconds. */
  timeout?: number;
  /** Milliseconds that a known position may be old. */
  maximumAge?: number;
}

export const LocationErrorCode = {
  INTERNAL_ERROR: -1,
  PERMISSION_DENIED: 1,
  POSITION_UNAVAILABLE: 2,
  TIMEOUT: 3,
  PLAY_SERVICE_NOT_AVAILABLE: 4,
  SETTINGS_NOT_SATISFIED: 5,
} as const;

/** What a refused `getCurrentPosition` rejects with. */
export interface LocationFailure {
  code: number;
  message: string;
}

export interface LocationService {
  requestPermission(): Promise<boolean>;
  /** Asks for the permission itself when it was not given yet. */
  getCurrentPosition(options?: PositionOptions): Promise<Position>;
}
