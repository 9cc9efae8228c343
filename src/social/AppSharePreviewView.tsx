import { type StyleProp, View, type ViewStyle } from 'react-native';
import { readText } from '../core/lib/readValues';
import type { Navigation } from '../core/Navigation';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { ImageAssets } from '../core/theme/ImageAssets';
import { BuzzPostActionContextTypes } from '../models/buzz/buzzTypes';
import { navigateToScreen } from '../shell/navigation/NavigationHelper';
import { RouteNames } from '../shell/RouteNames';
import { AppText, TextType } from '../ui/AppText';
import { plainText } from '../ui/html/plainText';
import { AppAnimatedImage } from '../ui/pictures/AppAnimatedImage';
import { Touchable } from '../ui/Touchable';
import { linesFor } from '../ui/textScale';

interface AppSharePreviewViewProps {
  title?: string;
  description?: string;
  thumbnail?: string;
  /** What a tap opens, one of `BuzzPostActionContextTypes`; without it, the card can't be tapped. */
  actionContext?: number;
  contextId?: number | string;
  /** Where a content item is opened from, for the server's count of its views. */
  viewSource?: string;
  /** More params for the content item's screen. */
  screenParams?: object;
  /** Without it, a tap opens nothing. */
  navigation?: Navigation;
  containerStyle?: StyleProp<ViewStyle>;
}

/** A module or content item that somebody shared. */
export function AppSharePreviewView(props: AppSharePreviewViewProps) {
  const { actionContext, contextId, navigation } = props;
  // Whoever sent the post may have put anything into these fields.
  const [title, thumbnail] = [props.title, props.thumbnail].map(readText);
  const description = plainText(props.description);

  const openItem = () => {
    if (!contextId || !navigation) return;
    if (actionContext === BuzzPostActionContextTypes.ARTIFACT) {
      navigateToScreen(navigation, RouteNames.ARTIFACT_VIEW, {
        artifact: { moduleId: contextId, name: title },
        viewSource: props.viewSource,
        ...props.screenParams,
      });
    }
    if (actionContext === BuzzPostActionContextTypes.MODULE) {
      // Always a new page: going back to one beneath an open activity would close that activity.
      navigation.navigate(RouteNames.MODULE_DETAILS_VIEW, {
        moduleData: { moduleId: contextId },
        isFromNotification: true,
      });
    }
  };
  return (
    <Touchable
      disabled={!actionContext}
      onPress={openItem}
      accessibilityLabel={[title, description].filter(Boolean).join('. ')}
      style={[styles.card, props.containerStyle]}
    >
      <AppAnimatedImage
        uri={thumbnail}
        thumbnail={ImageAssets.placeholderImage}
        containerStyle={styles.picture}
        pictureStyles={styles.picture}
      />
      <View style={styles.texts}>
        <AppText type={TextType.SBOLD} numberOfLines={linesFor(1)}>
          {title}
        </AppText>
        <AppText type={TextType.XSNORMAL} numberOfLines={linesFor(2)}>
          {description}
        </AppText>
      </View>
    </Touchable>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: {
    minHeight: 60,
    flexDirection: 'row',
    borderRadius: 5,
    borderWidth: 1,
    borderColor: Theme.GREY,
    backgroundColor: Theme.WHITE,
    shadowColor: Theme.SHADOW3,
    shadowOffset: { width: 0, height: 1 },
    shadowRadius: 3,
    shadowOpacity: 1,
    elevation: 1,
  },
  picture: { width: 58, height: 58, borderRadius: 0 },
  texts: { flex: 1, justifyContent: 'center', paddingHorizontal: 8 },
});
