import { LinearGradient } from 'expo-linear-gradient';
import { type ReactNode, useState } from 'react';
import { Animated, View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ShareTypes } from '../../models/buzz/buzzTypes';
import { ModuleAttributesTabView } from '../../modules/ModuleAttributesTabView';
import { Feed } from '../../social/Feed';
import { AppText, TextType } from '../../ui/AppText';
import { Column } from '../../ui/Column';
import { StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { scrollsFromBeside } from '../../ui/scrollsFromBeside';
import { AppTab, type AppTabItem } from '../../ui/tabs/AppTab';
import { useIsOnline } from '../../ui/useIsOnline';
import { useSidePadding } from '../../ui/useSidePadding';
import { ActivityContainerHeader, type ActivityContainerHeaderProps } from './ActivityContainerHeader';
import { ModuleInfoTabView, type ModuleInfoTabViewProps } from './ModuleInfoTabView';

interface ActivityContainerCollapsibleViewProps
  extends Omit<ActivityContainerHeaderProps, 'scrollValue'>,
    Omit<ModuleInfoTabViewProps, 'scrollValue'> {
  /** Renders the module's picture and name. */
  renderHeader: () => ReactNode;
  /** The learner's rating, from 1 to 5 stars. */
  providedModuleRating?: number | false;
}

/** Fixed numbers, because a module may lack some of the tabs. */
const Tabs = { INFO: 0, ATTRIBUTES: 1, RIRU: 2 } as const;

function tabsOf(
  props: ActivityContainerCollapsibleViewProps,
  scrollValue: Animated.Value,
  hasBeenOnline: boolean,
): AppTabItem[] {
  const { moduleData: module, navigation } = props;
  const { common, module: texts, terms } = CurrentLanguage.Language;
  const tabs: AppTabItem[] = [
    {
      index: Tabs.INFO,
      text: common.infoText,
      toRender: <ModuleInfoTabView {...props} scrollValue={scrollValue} />,
    },
  ];
  if (module.getAvailablePublicAttributes(module.discoverabilityData.moduleAttributeValues).length > 0) {
    tabs.push({
      index: Tabs.ATTRIBUTES,
      text: texts.attributesText,
      toRender: <ModuleAttributesTabView moduleData={module} />,
    });
  }
  const hasRiru =
    hasBeenOnline && AppHelper.isBuzzAvailable() && module.getMetaInformation().isBuzzEnabled !== false;
  if (hasRiru) {
    tabs.push({
      index: Tabs.RIRU,
      text: fillTerms(terms.buzz),
      toRender: (
        <Feed
          navigation={navigation}
          contextName={module.name}
          contextId={(props.isHostedModule && module.moocModuleId) || module.moduleId}
          shareType={ShareTypes.SPECIFIC_MODULE}
          isInsideModule
          canAddBuzz
        />
      ),
    });
  }
  return tabs;
}

/** The page of an open module: picture, tabs, and buttons on top. */
export function ActivityContainerCollapsibleView(props: ActivityContainerCollapsibleViewProps) {
  const [scrollValue] = useState(() => new Animated.Value(0));
  // Once the posts tab has been shown, keep it while offline: the learner may be reading or writing there.
  const isOnline = useIsOnline();
  const [hasBeenOnline, setHasBeenOnline] = useState(isOnline);
  if (isOnline && !hasBeenOnline) setHasBeenOnline(true);
  const sidePadding = useSidePadding();
  const { DASHBOARD_GRADIENT, TRANSPARENT } = CurrentTheme.Theme;
  return (
    <View style={styles.page}>
      <StatusBarConfiguration hide />
      {/* The header covers the body, but comes first so that keyboards and screen readers start with it. */}
      <ActivityContainerHeader {...props} scrollValue={scrollValue} />
      <LinearGradient colors={[DASHBOARD_GRADIENT, TRANSPARENT]} style={styles.shade} />
      <View {...scrollsFromBeside} style={[styles.body, sidePadding]}>
        {props.renderHeader()}
        <Column style={styles.tabs}>
          {/* The header takes its colour from the info tab's scrolling, so reset that when another tab opens. */}
          <AppTab tabs={tabsOf(props, scrollValue, hasBeenOnline)} onChange={() => scrollValue.setValue(0)} />
          {props.providedModuleRating ? (
            <View style={styles.rating}>
              <AppText type={TextType.SSEMIBOLD} style={styles.ratingText}>
                {`${props.providedModuleRating} / 5`}
              </AppText>
            </View>
          ) : null}
        </Column>
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  body: { flex: 1 },
  tabs: { flex: 1 },
  shade: { position: 'absolute', top: 0, start: 0, end: 0, height: 90, zIndex: 1, pointerEvents: 'none' },
  rating: {
    position: 'absolute',
    top: 12,
    end: 14,
    paddingHorizontal: 12,
    paddingVertical: 2,
    borderWidth: 1,
    borderRadius: 13,
    borderColor: Theme.WARNING_BORDER,
    backgroundColor: Theme.WHITE,
    pointerEvents: 'none',
  },
  ratingText: { color: Theme.GREY14, writingDirection: 'ltr' },
});
