import { memo } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { GlyphName } from '../../core/theme/glyphNames';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import { AppImage } from '../../ui/pictures/AppImage';
import { type BatchLocation, hasCoordinates, openDirections } from './openDirections';

interface ClassroomLocationItemProps {
  location: BatchLocation | null | undefined;
  venue?: string | null;
  textType?: TextType;
  /** The style of each of the two lines. */
  containerStyle?: StyleProp<ViewStyle>;
  /** Makes web addresses in the venue pressable. */
  linkify?: boolean;
}

interface LineProps extends Pick<ClassroomLocationItemProps, 'textType' | 'containerStyle' | 'linkify'> {
  icon: GlyphName;
  text: string | null | undefined;
  placeholder: string;
  children?: React.ReactNode;
}

function Line({ icon, text, placeholder, textType, containerStyle, linkify, children }: LineProps) {
  const { TEXTCOLORFOUR, WAITLIST_BORDER } = CurrentTheme.Theme;
  const color = text ? TEXTCOLORFOUR : WAITLIST_BORDER;
  return (
    <View style={[styles.line, containerStyle]}>
      <AppImage fontIcon renderOnlyIcon source={icon} size={20} tintColor={color} />
      <AppText
        type={textType}
        numberOfLines={2}
        linkify={Boolean(linkify && text)}
        style={[styles.text, { color }]}
      >
        {text || placeholder}
      </AppText>
      {children}
    </View>
  );
}

/** Where a batch meets, with directions to the place. */
export const ClassroomLocationItem = memo(function ClassroomLocationItem({
  location,
  venue,
  textType = TextType.SNORMAL,
  containerStyle,
  linkify,
}: ClassroomLocationItemProps) {
  const { classroom } = CurrentLanguage.Language;
  const look = { textType, containerStyle };
  return (
    <View style={styles.lines}>
      <Line
        {...look}
        icon={ImageAssets.building}
        text={venue}
        placeholder={classroom.venueYetToAnnounce}
        linkify={linkify}
      />
      <Line
        {...look}
        icon={ImageAssets.location}
        text={location?.locationName}
        placeholder={classroom.locationYetToAnnounce}
      >
        {location && hasCoordinates(location) && (
          <AppImage
            fontIcon
            source={ImageAssets.mapDirection}
            size={24}
            tintColor={CurrentTheme.Theme.CLASSROOM_COMPLETION_INFO_BORDER}
            onPress={() => void openDirections(location, venue)}
            accessibilityLabel={classroom.showDirections}
            testID="classroom-directions"
          />
        )}
      </Line>
    </View>
  );
});

const styles = AppStyleSheet.create({
  lines: { gap: 4 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 24 },
  text: { flexShrink: 1 },
});
