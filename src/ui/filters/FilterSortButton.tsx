import { memo, type ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../AppText';
import { BottomBar } from '../BottomBar';
import { AppImage } from '../pictures/AppImage';
import { Touchable } from '../Touchable';
import { textScale } from '../textScale';

/** The bar's height, for screens that make room for it. */
export const FILTER_HEIGHT = 48 * textScale();

interface HalfProps {
  icon: ReactNode;
  title: string;
  color: string;
  detail?: string;
  label: string;
  onPress: (() => void) | undefined;
}

function Half({ icon, title, color, detail = '', label, onPress }: HalfProps) {
  return (
    <Touchable accessibilityLabel={label} onPress={onPress} style={styles.half}>
      <View style={styles.title}>
        {icon}
        <AppText type={TextType.SMEDIUM} numberOfLines={1} style={{ color }}>
          {title}
        </AppText>
      </View>
      {detail !== '' && (
        <AppText
          type={TextType.XXSNORMAL}
          numberOfLines={1}
          maxFontSizeMultiplier={1.3}
          style={[styles.detail, { color }]}
        >
          {detail}
        </AppText>
      )}
    </Touchable>
  );
}

interface SortButtonProps {
  sortBy: string | undefined;
  onPressSortButton: (() => void) | undefined;
  sortTintColor: string;
  sortTextColor: string;
}

export function SortButton({ sortBy, onPressSortButton, sortTintColor, sortTextColor }: SortButtonProps) {
  const { sortTitle, bySort } = CurrentLanguage.Language.filter;
  const detail = sortBy ? fillTerms(bySort, { sort: sortBy }) : '';
  return (
    <Half
      icon={
        <AppImage fontIcon renderOnlyIcon source={ImageAssets.sortBox} size={18} tintColor={sortTintColor} />
      }
      title={sortTitle}
      color={sortTextColor}
      detail={detail}
      label={`${sortTitle} ${detail}`.trim()}
      onPress={onPressSortButton}
    />
  );
}

interface FilterButtonProps {
  filterCount: number | undefined;
  onPressFilterButton: (() => void) | undefined;
  filterTintColor: string;
  filterTextColor: string;
}

export function FilterButton(props: FilterButtonProps) {
  const { filterCount = 0, onPressFilterButton, filterTintColor, filterTextColor } = props;
  const { filterTitle } = CurrentLanguage.Language.common;
  const isFiltered = filterCount > 0;
  const icon = isFiltered ? (
    <View style={[styles.count, { borderColor: filterTintColor }]}>
      <AppText
        type={TextType.XSNORMAL}
        numberOfLines={1}
        allowFontScaling={false}
        style={{ color: filterTintColor }}
      >
        {filterCount}
      </AppText>
    </View>
  ) : (
    <AppImage fontIcon renderOnlyIcon source={ImageAssets.filterBox} size={18} tintColor={filterTintColor} />
  );
  return (
    <Half
      icon={icon}
      title={filterTitle}
      color={filterTextColor}
      label={isFiltered ? `${filterTitle} ${filterCount}` : filterTitle}
      onPress={onPressFilterButton}
    />
  );
}

interface FilterSortButtonProps {
  filterCount?: number;
  /** The visible name of the chosen sort. */
  sortBy?: string;
  showSort?: boolean;
  showFilter?: boolean;
  /** A chosen sort turns its button to the active colour. */
  enableSort?: boolean;
  onPressSortButton?: () => void;
  onPressFilterButton?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
  testID?: string;
}

/** The bar that opens a list's sorts and filters and shows what is chosen. */
export const FilterSortButton = memo(function FilterSortButton(props: FilterSortButtonProps) {
  const { filterCount = 0, sortBy, showSort = true, showFilter = true, enableSort = true } = props;
  const { Theme } = CurrentTheme;
  const idle = Theme.FILTER_TEXT_COLOR || Theme.TEXTCOLORFIVE;
  const sortColor = sortBy && enableSort ? Theme.PRIMARYCOLOR : idle;
  const filterColor = filterCount > 0 ? Theme.PRIMARYCOLOR : idle;
  return (
    <BottomBar isBare isLast style={[styles.bar, props.containerStyle]} testID={props.testID}>
      {showSort && (
        <SortButton
          sortBy={sortBy}
          onPressSortButton={props.onPressSortButton}
          sortTintColor={sortColor}
          sortTextColor={sortColor}
        />
      )}
      {showSort && showFilter && <View style={styles.divider} />}
      {showFilter && (
        <FilterButton
          filterCount={filterCount}
          onPressFilterButton={props.onPressFilterButton}
          filterTintColor={filterColor}
          filterTextColor={filterColor}
        />
      )}
    </BottomBar>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  bar: {
    ...CommonStyles.shadowView,
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'stretch',
    height: FILTER_HEIGHT,
    backgroundColor: Theme.WHITE,
    zIndex: 1,
  },
  half: {
    flex: 1,
    height: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Theme.WHITE,
  },
  title: { flexDirection: 'row', alignItems: 'center', gap: 5, paddingBottom: 6 },
  detail: { position: 'absolute', bottom: 3, maxWidth: '96%' },
  count: {
    minWidth: 18,
    height: 18,
    paddingHorizontal: 2,
    borderRadius: 2,
    borderWidth: 1,
    alignItems: 'center',
    justifyContent: 'center',
  },
  divider: { width: 1, height: 26, backgroundColor: ColorHelper(Theme.BORDER_COLOR).alpha(0.26).css() },
});
