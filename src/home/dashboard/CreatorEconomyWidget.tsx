import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { DASHBOARD_BOTTOM_MARGIN } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AppButton, ButtonTypes } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { ComponentType, type GenerateAutomationId } from '../../ui/automation';
import { DashboardWidgetHeaderView } from '../../ui/lists/DashboardWidgetHeaderView';
import { AppImage } from '../../ui/pictures/AppImage';
import { AppSVG } from '../../ui/pictures/AppSVG';
import { Touchable } from '../../ui/Touchable';

interface CreatorEconomyWidgetProps {
  title: string;
  navigation: Navigation;
  generateAutomationId?: GenerateAutomationId;
}

/** Invites the learner to explore creators: people who share what they know. */
export function CreatorEconomyWidget({ title, navigation, generateAutomationId }: CreatorEconomyWidgetProps) {
  const { widgetHeader, widgetDesc, exploreCreators } = CurrentLanguage.Language.creatorEconomy;
  const open = () => navigateToScreen(navigation, RouteNames.CREATOR_SPOTLIGHT, { headerTitle: title });
  return (
    <View style={styles.widget}>
      <DashboardWidgetHeaderView
        title={title}
        id={ComponentType.CREATOR_GENERATOR_WIDGET}
        generateAutomationId={generateAutomationId}
        showRightSideButton={false}
      />
      <Touchable touchableNeutral onPress={open} accessibilityLabel={widgetHeader} style={styles.card}>
        <AppImage renderOnlyIcon source={ImageAssets.creatorEconomy} pictureStyles={styles.ground} />
        <View style={styles.illustration}>
          <AppSVG source={SvgAssets.creatorEconomyWidgetIcon} width={120} height={90} />
        </View>
        <View style={styles.texts}>
          <AppText type={TextType.MSEMIBOLD} numberOfLines={1} style={styles.heading}>
            {widgetHeader}
          </AppText>
          <AppText numberOfLines={3} lineHeight={20} style={styles.description}>
            {widgetDesc}
          </AppText>
          <AppButton
            buttonNeutral
            type={ButtonTypes.DEFAULT}
            title={exploreCreators}
            textType={TextType.SEMIBOLD}
            textStyle={styles.buttonText}
            containerStyle={styles.button}
            touchableStyle={styles.buttonArea}
            onPress={open}
          />
        </View>
      </Touchable>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  widget: { marginBottom: DASHBOARD_BOTTOM_MARGIN },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    marginHorizontal: 16,
    marginTop: 8,
    paddingVertical: 16,
    borderRadius: 10,
    overflow: 'hidden',
  },
  ground: { position: 'absolute', top: 0, left: 0, width: '100%', height: '100%', resizeMode: 'cover' },
  illustration: { width: '35%', minWidth: 120, alignItems: 'center' },
  texts: { flex: 1, gap: 6, paddingEnd: 12 },
  heading: { fontSize: 16, color: Theme.BLACK },
  description: { color: Theme.GREY14 },
  buttonArea: { width: '100%', maxWidth: 170, marginTop: 4 },
  button: { height: 35, paddingHorizontal: 8, backgroundColor: Theme.WHITE },
  buttonText: { color: Theme.PRIMARYCOLOR },
});
