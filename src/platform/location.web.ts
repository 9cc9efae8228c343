import {
  LocationErrorCode,
  type LocationFailure,
  type LocationService,
  type Position,
} from './locationTypes';

export * from './locationTypes';

export const location: LocationService = {
  // Nothing to ask here: the browser itself asks the user in `getCurrentPosition`.
  requestPermission: async () => 'geolocation' in navigator,
  getCurrentPosition: ({ highAccuracy, timeout, maximumAge } = {}) =>
    new Promise<Position>((resolve, reject) => {
      const refuse = ({ code, message }: LocationFailure) => reject({ code, message });
      if (!('geolocation' in navigator)) {
        refuse({ code: LocationErrorCode.POSITION_UNAVAILABLE, message: 'This browser has no location' });
        return;
      }
      navigator.geolocation.getCurrentPosition(
        ({ coords, timestamp }) => {
          const { latitude, longitude, accuracy, altitude, heading, speed } = coords;
          resolve({
            coords: { latitude, longitude, accuracy, altitude, heading, speed },
            isMocked: false,
            timestamp,
          });
        },
        refuse,
        { enableHighAccuracy: highAccuracy, timeout, maximumAge },
      );
    }),
};
