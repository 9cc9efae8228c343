import { memo } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import { AppImage } from '../../ui/pictures/AppImage';
import { ClassroomLocationItem } from './ClassroomLocationItem';
import { type BatchLocation, hasCoordinates } from './openDirections';
import { StillMap } from './StillMap';

interface ClassroomMapViewProps {
  location: BatchLocation | null | undefined;
  venue?: string | null;
}

/** Where a batch meets. If its coordinates are known, they are marked on a map. */
export const ClassroomMapView = memo(function ClassroomMapView({ location, venue }: ClassroomMapViewProps) {
  const place = venue || (location?.locationName ?? '').split(',')[0];
  return (
    <View style={styles.place}>
      {location && hasCoordinates(location) && (
        <View style={styles.map} testID="classroom-map">
          <StillMap />
          <View style={styles.marker}>
            {place !== '' && (
              <View style={styles.callout}>
                <AppText type={TextType.SNORMAL} numberOfLines={2} style={styles.name}>
                  {place}
                </AppText>
              </View>
            )}
            <AppImage
              fontIcon
              renderOnlyIcon
              source={ImageAssets.location}
              size={34}
              tintColor={CurrentTheme.Theme.ALERT}
            />
          </View>
        </View>
      )}
      <ClassroomLocationItem linkify location={location} venue={venue} />
    </View>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  place: { gap: 10 },
  map: { height: 150, borderRadius: 8, overflow: 'hidden', backgroundColor: Theme.BORDER3 },
  marker: {
    position: 'absolute',
    start: 24,
    end: 24,
    // The marker's tip points at the middle of the map.
    bottom: 75,
    alignItems: 'center',
  },
  callout: {
    marginBottom: 4,
    paddingVertical: 3,
    paddingHorizontal: 8,
    borderRadius: 6,
    backgroundColor: Theme.WHITE,
    shadowColor: Theme.SHADOW3,
    shadowOffset: { width: 0, height: 1 },
    shadowRadius: 4,
    shadowOpacity: 1,
    elevation: 3,
  },
  name: { textAlign: 'center', color: Theme.TEXTCOLOR },
});
