import {
  LocationErrorCode,
  type LocationFailure,
  type LocationService,
  type Position,
  type PositionOptions,
} from './locationTypes';

export * from './locationTypes';

const failure = (code: number, message: string): LocationFailure => ({ code, message });

const codeByName: [RegExp, number][] = [
  [/PLAY_SERVICE/i, LocationErrorCode.PLAY_SERVICE_NOT_AVAILABLE],
  [/SETTINGS/i, LocationErrorCode.SETTINGS_NOT_SATISFIED],
  [/UNAUTHORIZED|PERMISSION|DENIED/i, LocationErrorCode.PERMISSION_DENIED],
  [/UNAVAILABLE|UNKNOWN|DISABLED/i, LocationErrorCode.POSITION_UNAVAILABLE],
];

function toFailure(error: unknown): LocationFailure {
  const { code = '', message = '' } = error as { code?: string; message?: string };
  const row = codeByName.find(([name]) => name.test(String(code)));
  return failure(row ? row[1] : LocationErrorCode.INTERNAL_ERROR, message);
}

async function requestPermission(): Promise<boolean> {
  const { getForegroundPermissionsAsync, requestForegroundPermissionsAsync } = await import('expo-location');
  // On Android, a request counts as a question even if everything is allowed already, and would end another
  // question that is open.
  const known = await getForegroundPermissionsAsync();
  const { granted, ios } = known.granted ? known : await requestForegroundPermissionsAsync();
  // With "Precise Location" off, iPhones report a place that is kilometres away.
  return granted && ios?.accuracy !== 'reduced';
}

async function find(options: PositionOptions): Promise<Position> {
  const { Accuracy, getCurrentPositionAsync, getLastKnownPositionAsync } = await import('expo-location');
  const known = options.maximumAge ? await getLastKnownPositionAsync({ maxAge: options.maximumAge }) : null;
  const ask = (mayShowUserSettingsDialog: boolean) =>
    getCurrentPositionAsync({
      accuracy: options.highAccuracy ? Accuracy.Highest : Accuracy.Balanced,
      mayShowUserSettingsDialog,
    });
  const found =
    known ??
    (await ask(true).catch((error) => {
      if (toFailure(error).code !== LocationErrorCode.SETTINGS_NOT_SATISFIED) throw error;
      // People who decline Android's "Location Accuracy" may have GPS. If not, the first error says more.
      return ask(false).catch(() => {
        throw error;
      });
    }));
  return { coords: found.coords, isMocked: found.mocked === true, timestamp: found.timestamp };
}

export const location: LocationService = {
  requestPermission,
  getCurrentPosition: async (options = {}) => {
    if (!(await requestPermission())) {
      throw failure(LocationErrorCode.PERMISSION_DENIED, 'No permission to read the location');
    }
    let timer: ReturnType<typeof setTimeout> | undefined;
    const late = new Promise<never>((_, reject) => {
      if (!options.timeout) return;
      timer = setTimeout(
        () => reject(failure(LocationErrorCode.TIMEOUT, 'No position in time')),
        options.timeout,
      );
    });
    try {
      return await Promise.race([find(options).catch((error) => Promise.reject(toFailure(error))), late]);
    } finally {
      clearTimeout(timer);
    }
  },
};
