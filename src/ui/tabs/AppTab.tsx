import { type ReactNode, useEffect, useRef, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { deviceInfo } from '../../platform/device';
import { AppText, TextType } from '../AppText';
import { AppTooltip } from '../dialogs/AppTooltip';
import { Touchable } from '../Touchable';

const EXPLORE_TAB = 2;

export interface AppTabItem {
  /** Identifies the tab, wherever it is in the list. */
  index: number;
  text: string;
  /** The tab's content, mounted only while the tab is active. */
  toRender: ReactNode;
  style?: StyleProp<ViewStyle>;
  textType?: TextType;
  inactiveColor?: string;
  canShowTooltip?: boolean;
  tooltipInfo?: string;
}

interface AppTabProps {
  tabs: AppTabItem[];
  onChange?: (index: number) => void;
  initialIndex?: number;
  /** A segmented control in place of underlined labels. */
  isBlockTab?: boolean;
  /** White labels in a bar with the colour of a header. */
  isInHeader?: boolean;
  tabsAlignCenter?: boolean;
  /** Opens the tab with index 2 at each update, so the screen has to turn it off in its `onChange`. */
  navigateToExplore?: boolean;
}

interface TabLabelProps {
  tab: AppTabItem;
  isActive: boolean;
  isBlockTab: boolean;
  isInHeader: boolean;
}

function TabLabel({ tab, isActive, isBlockTab, isInHeader }: TabLabelProps) {
  const { WHITE, PRIMARYCOLOR, TEXTCOLORTWO } = CurrentTheme.Theme;
  const activeType = isBlockTab ? TextType.NORMAL : TextType.BOLD;
  const activeColor = isBlockTab || isInHeader ? WHITE : PRIMARYCOLOR;
  const plainColor = isInHeader ? WHITE : TEXTCOLORTWO;
  const inactiveColor = isBlockTab ? (tab.inactiveColor ?? PRIMARYCOLOR) : plainColor;
  return (
    <View
      style={[
        styles.label,
        isBlockTab && styles.block,
        isBlockTab && isActive && styles.activeBlock,
        tab.canShowTooltip && styles.labelWithTooltip,
      ]}
    >
      <AppText
        type={isActive ? activeType : (tab.textType ?? TextType.SNORMAL)}
        style={[styles.text, { color: isActive ? activeColor : inactiveColor }]}
      >
        {tab.text}
      </AppText>
      {tab.canShowTooltip && <AppTooltip message={tab.tooltipInfo ?? ''} isActive={isBlockTab && isActive} />}
    </View>
  );
}

/** A strip of tabs with the content of the active one below it. */
export function AppTab({
  tabs,
  onChange,
  initialIndex = 0,
  isBlockTab = false,
  isInHeader = false,
  tabsAlignCenter = false,
  navigateToExplore = false,
}: AppTabProps) {
  const [active, setActive] = useState(initialIndex);
  // In browsers, a `tablist` may contain nothing but tabs. With tooltip buttons in it, the tabs become radio
  // buttons.
  const hasHints = deviceInfo.isBrowser && tabs.some(({ canShowTooltip }) => canShowTooltip);
  const isFirst = useRef(true);
  const hasJumped = useRef(false);

  const select = (index: number) => {
    setActive(index);
    onChange?.(index);
  };

  useEffect(() => {
    if (isFirst.current) isFirst.current = false;
    else if (!navigateToExplore) hasJumped.current = false;
    else if (!hasJumped.current || active !== EXPLORE_TAB) {
      hasJumped.current = true;
      select(EXPLORE_TAB);
    }
  });

  return (
    <View style={styles.container}>
      <View
        style={[styles.strip, tabsAlignCenter && styles.centered, isInHeader && styles.header]}
        accessibilityRole={hasHints ? 'radiogroup' : 'tablist'}
      >
        {tabs.map((tab) => {
          const isActive = tab.index === active;
          return (
            <Touchable
              key={tab.index}
              onPress={() => select(tab.index)}
              accessibilityRole={hasHints ? 'radio' : 'tab'}
              {...(hasHints ? { 'aria-checked': isActive } : { 'aria-selected': isActive })}
              style={[styles.tab, tab.style]}
            >
              <TabLabel tab={tab} isActive={isActive} isBlockTab={isBlockTab} isInHeader={isInHeader} />
              {!isBlockTab && (
                <View
                  style={[
                    styles.underline,
                    isActive && styles.activeUnderline,
                    isActive && isInHeader && styles.headerUnderline,
                  ]}
                />
              )}
            </Touchable>
          );
        })}
      </View>
      <View style={styles.content}>{tabs.find(({ index }) => index === active)?.toRender}</View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  container: { flex: 1 },
  strip: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    width: '100%',
    minHeight: 50,
  },
  header: { backgroundColor: Theme.PRIMARYCOLOR },
  centered: { justifyContent: 'center' },
  // As high as the strip: the whole of it can be pressed.
  tab: { minHeight: 50, justifyContent: 'center', alignItems: 'flex-start', paddingHorizontal: 12 },
  label: { alignSelf: 'stretch', justifyContent: 'center' },
  labelWithTooltip: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  block: { minHeight: 36, paddingHorizontal: 14, borderRadius: 18 },
  activeBlock: { backgroundColor: Theme.PRIMARYCOLOR },
  text: { textAlign: 'center' },
  underline: {
    alignSelf: 'stretch',
    height: 4,
    borderTopStartRadius: 4,
    borderTopEndRadius: 4,
    backgroundColor: Theme.TRANSPARENT,
  },
  activeUnderline: { backgroundColor: Theme.PRIMARYCOLOR },
  headerUnderline: { backgroundColor: Theme.WHITE },
  content: { flex: 1 },
});
