import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { PlatformHelper } from '../../../core/device/PlatformHelper';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import {
  CommonStyles,
  commonHeaderBackgroundColor,
  commonHeaderTintColor,
  statusBarColor,
} from '../../../core/theme/CommonStyles';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AnimatedView } from '../../../ui/AnimatedView';
import { AppText, TextType } from '../../../ui/AppText';
import { BetaTag } from '../../../ui/BetaTag';
import type { FilterCategory } from '../../../ui/filters/FilterCategory';
import { SearchInputView } from '../../../ui/SearchInputView';
import { BarStyle, StatusBarConfiguration } from '../../../ui/StatusBarConfiguration';
import { useLatest } from '../../../ui/useLatest';
import { useSidePadding } from '../../../ui/useSidePadding';
import { loadable } from '../../loadable';
import type { ScreenProps } from '../../registry';
import { useLazyBox } from '../../useLazyBox';
import { deepLinkBack } from './backRules';
import { HEADER_HEIGHT } from './commonHeader';
import { HeaderActionIcon } from './HeaderActionIcon';
import { HeaderBack } from './HeaderBack';
import { headerActions } from './headerActions';

export interface StackScreenHeaderHandle {
  toggleSearch(isOpen: boolean): void;
}

interface StackScreenHeaderProps extends ScreenProps {
  headerStyle?: StyleProp<ViewStyle>;
  ref?: Ref<StackScreenHeaderHandle>;
}

const loadFilters = async () => (await import('../../../ui/filters/AppTwoLevelFilters')).AppTwoLevelFilters;

function FilterPanel({ params, box }: { params: Record<string, any>; box: ReturnType<typeof useLazyBox> }) {
  const AppTwoLevelFilters = loadable<any>(loadFilters, { isQuiet: true });
  // Screens don't mark the chosen options in their categories, so these are remembered here.
  const [applied, setApplied] = useState<FilterCategory[] | null>(null);
  return (
    <AppTwoLevelFilters
      forwardedRef={box.ref}
      categories={applied ?? params.filterCategories ?? []}
      unsortedOptions={params.filterUnsortedOptions ?? []}
      multiSelectOptionEnabled
      canChangeExternally
      onCancel={box.close}
      onReset={() => {
        setApplied(null);
        params.onFilterReset?.();
        box.close();
      }}
      onApply={(selection: FilterCategory[]) => {
        setApplied(selection);
        params.onFilterApply?.(selection);
        box.close();
      }}
    />
  );
}

function Title({ params, room }: { params: Record<string, any>; room: number }) {
  const { title = '', canShowTitle = true, showBetaTag = false } = params;
  const { paddingStart, paddingEnd } = useSidePadding();
  if (!canShowTitle || !title) return <View style={CommonStyles.flex} />;
  const isCentred = PlatformHelper.isiOS() && room <= 2 && !showBetaTag;
  // Views that are placed by `start` and `end` ignore the padding around them.
  const sides = { paddingHorizontal: HEADER_HEIGHT * Math.max(room, 1) + Math.max(paddingStart, paddingEnd) };
  return (
    <View style={isCentred ? [styles.centred, sides] : styles.title}>
      <AppText
        type={TextType.BOLD}
        numberOfLines={1}
        accessibilityRole="header"
        headingLevel={1}
        style={styles.text}
      >
        {title}
      </AppText>
      {showBetaTag && <BetaTag containerStyle={styles.beta} />}
    </View>
  );
}

/**
 * The header of many list screens. A screen switches its search, sort, filter and other controls on by
 * writing parameters into its own route.
 */
export function StackScreenHeader({ ref, headerStyle, ...props }: StackScreenHeaderProps) {
  const { top } = useSafeAreaInsets();
  const sidePadding = useSidePadding();
  const params = props.route.params ?? {};
  const [search, setSearch] = useState({ isOpen: false, isAnimated: false });
  const filters = useLazyBox(loadFilters);

  const latest = useLatest(params);
  const frame = useRef(0);
  useEffect(() => () => cancelAnimationFrame(frame.current), []);

  useImperativeHandle(
    ref,
    () => ({
      toggleSearch: (isOpen) => setSearch({ isOpen: Boolean(isOpen), isAnimated: false }),
    }),
    [],
  );

  // One frame later, because the search field first reports its empty text.
  const clear = () => {
    frame.current = requestAnimationFrame(() => {
      setSearch({ isOpen: false, isAnimated: true });
      latest.current.clearSearch?.();
    });
  };
  const actions = headerActions(params, {
    openSearch: () => setSearch({ isOpen: true, isAnimated: true }),
    openFilter: filters.open,
  });

  const { Theme } = CurrentTheme;
  const ground = search.isOpen ? Theme.BACKGROUNDCOLOR : statusBarColor;
  const back = () => deepLinkBack(props);
  return (
    <View style={[{ paddingTop: top, backgroundColor: ground }, CommonStyles.shadowView, headerStyle]}>
      <StatusBarConfiguration
        barStyle={search.isOpen ? BarStyle.DARK : BarStyle.LIGHT}
        androidBgColor={ground}
      />
      {/* For the status bar, the newest request counts: a list's own may be newer than the one above. */}
      {search.isOpen && PlatformHelper.isiOS() && <StatusBarConfiguration barStyle={BarStyle.DARK} />}
      <AnimatedView
        key={String(search.isOpen)}
        animation={search.isAnimated ? 'fadeIn' : undefined}
        duration={350}
        easing="ease-out"
        style={[search.isOpen ? styles.search : styles.row, sidePadding]}
      >
        {search.isOpen ? (
          <>
            <HeaderBack onPress={back} tint={Theme.NEUTRALCOLOR} />
            <SearchInputView
              value={params.searchText ?? ''}
              placeholderText={params.placeholderText ?? ''}
              onChangeText={params.onChangeText}
              onSubmit={params.onSubmit}
              onClear={clear}
              focusOnMount={!params.triggerAutomaticSearch}
              useSamePlaceForClearAndSearch
              enableCloseIcon
              showSearchIcon={false}
              containerStyle={styles.field}
              textInputStyles={styles.input}
            />
          </>
        ) : (
          <>
            <HeaderBack onPress={back} />
            <Title params={params} room={actions.length} />
            <View style={styles.actions}>
              {actions.map((action) => (
                <HeaderActionIcon key={action.key} action={action} />
              ))}
            </View>
          </>
        )}
      </AnimatedView>
      {filters.isNeeded && <FilterPanel params={params} box={filters} />}
    </View>
  );
}

const { Theme } = CurrentTheme;

const row = { flexDirection: 'row', alignItems: 'center', height: HEADER_HEIGHT } as const;

const styles = AppStyleSheet.create({
  row: { ...row, backgroundColor: commonHeaderBackgroundColor },
  search: { ...row, backgroundColor: Theme.BACKGROUNDCOLOR },
  title: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8, paddingStart: 4 },
  centred: {
    position: 'absolute',
    start: 0,
    end: 0,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  text: { flexShrink: 1, color: commonHeaderTintColor, letterSpacing: -0.4 },
  beta: { marginTop: 2 },
  input: { paddingStart: 8 },
  actions: { flexDirection: 'row', height: '100%', marginStart: 'auto' },
  field: {
    flex: 1,
    flexDirection: 'row-reverse',
    height: '100%',
    marginStart: 0,
    paddingStart: 0,
    marginEnd: 5,
    backgroundColor: Theme.BACKGROUNDCOLOR,
  },
});
