import { type Ref, useEffect, useImperativeHandle, useRef } from 'react';
import { Easing, type StyleProp, View, type ViewStyle } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../AppText';
import { AppModalBox, type ModalBoxHandle } from '../dialogs/AppModalBox';
import { afterInteractions } from '../interactions';
import { AppImage } from '../pictures/AppImage';
import { Touchable } from '../Touchable';
import { textScale } from '../textScale';
import { useBottomInset } from '../useBottomInset';
import { FILTER_HEIGHT } from './FilterSortButton';
import { SORT_ORDER_TYPES, type SortOrder } from './sortKeys';

const ROW_HEIGHT = 35 * Math.min(textScale(), 1.5);

export interface SortOption {
  key: string | number;
  display: string;
  /** The first direction of the sort. Without it, the sort has no direction. */
  order?: SortOrder;
}

export interface SortOptionsPopupProps {
  options: SortOption[];
  sortBy: string | number;
  onSelect: (key: any, order?: SortOrder) => void;
  orderBy?: SortOrder;
  /** False: opening does nothing. */
  enableSort?: boolean;
  /** False: no direction arrow, and no change of direction. */
  renderArrowImage?: boolean;
  sortPosition?: 'bottom' | 'top';
  modalStyle?: StyleProp<ViewStyle>;
  modalContentStyle?: StyleProp<ViewStyle>;
  touchableContainerStyle?: StyleProp<ViewStyle>;
  touchableItemStyle?: StyleProp<ViewStyle>;
  animationDuration?: number;
  ref?: Ref<ModalBoxHandle>;
}

const opposite = (order: SortOrder | undefined) =>
  order === SORT_ORDER_TYPES.ASCENDING ? SORT_ORDER_TYPES.DESCENDING : SORT_ORDER_TYPES.ASCENDING;

/** A small list to pick a sort from. Picking the current sort again reverses its direction. */
export function SortOptionsPopup({
  options,
  sortBy,
  onSelect,
  orderBy,
  enableSort = true,
  renderArrowImage = true,
  sortPosition = 'bottom',
  modalStyle,
  modalContentStyle,
  touchableContainerStyle,
  touchableItemStyle,
  animationDuration = 250,
  ref,
}: SortOptionsPopupProps) {
  const box = useRef<ModalBoxHandle>(null);
  const forget = useRef<(() => void) | undefined>(undefined);
  useEffect(() => () => forget.current?.(), []);

  const inset = useBottomInset();
  const bottom = ABOVE_BAR + (sortPosition === 'bottom' ? inset : 0);
  const close = () => box.current?.close();
  useImperativeHandle(ref, () => ({ open: () => enableSort && box.current?.open(), close }));

  const isCurrent = ({ key }: SortOption) => key === sortBy;
  const canTurn = (option: SortOption) => isCurrent(option) && Boolean(option.order) && renderArrowImage;

  const choose = (option: SortOption) => {
    close();
    forget.current = afterInteractions(() => {
      const next = isCurrent(option) ? opposite(orderBy) : (orderBy ?? option.order);
      onSelect(option.key, option.order && next);
    });
  };
  const press = (option: SortOption) => (isCurrent(option) && !canTurn(option) ? close() : choose(option));

  const { filter } = CurrentLanguage.Language;
  const isDescending = orderBy === SORT_ORDER_TYPES.DESCENDING;
  return (
    <AppModalBox
      ref={box}
      position={sortPosition}
      animationDuration={animationDuration}
      easing={Easing.bezier(0, 0.55, 0.45, 1)}
      swipeToClose={false}
      backdropPressToClose
      backButtonClose
      backdropColor={CurrentTheme.Theme.WHITE}
      backdropOpacity={0.2}
      style={[styles.box, { height: ROW_HEIGHT * options.length, bottom }, modalStyle]}
    >
      <View style={[styles.rows, modalContentStyle]} accessibilityRole="radiogroup">
        {options.map((option) => (
          <View key={`${option.key}-${option.order}`} style={[styles.row, touchableContainerStyle]}>
            <Touchable
              onPress={() => press(option)}
              accessibilityRole="radio"
              aria-checked={isCurrent(option)}
              style={[styles.item, touchableItemStyle]}
            >
              <AppText
                type={isCurrent(option) ? TextType.BOLD : TextType.NORMAL}
                numberOfLines={1}
                style={isCurrent(option) ? styles.current : styles.other}
              >
                {option.display}
              </AppText>
            </Touchable>
            {canTurn(option) && (
              <Touchable
                onPress={() => choose(option)}
                accessibilityLabel={isDescending ? filter.descending : filter.ascending}
                style={styles.direction}
              >
                <AppImage
                  source={isDescending ? ImageAssets.downArrowSVG2 : ImageAssets.upArrowSVG2}
                  fontIcon
                  renderOnlyIcon
                  size={18}
                  tintColor={CurrentTheme.Theme.ACCENTCOLOR}
                />
              </Touchable>
            )}
          </View>
        ))}
      </View>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;
const CORNER = 5;
const ABOVE_BAR = FILTER_HEIGHT + 12;

const styles = AppStyleSheet.create({
  box: {
    alignSelf: 'center',
    width: '80%',
    maxWidth: 480,
    paddingBottom: 0,
    borderRadius: CORNER,
    borderTopStartRadius: CORNER,
    borderTopEndRadius: CORNER,
    zIndex: 3,
  },
  rows: { flex: 1, alignItems: 'flex-start', justifyContent: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', width: '100%', height: ROW_HEIGHT },
  item: { flex: 1, height: '100%', justifyContent: 'center', paddingHorizontal: 16 },
  current: { color: Theme.ACCENTCOLOR, letterSpacing: -0.3 },
  other: { color: Theme.TEXTCOLORFIVE, letterSpacing: -0.1 },
  direction: {
    width: 50,
    height: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: CORNER,
    backgroundColor: Theme.WHITE,
  },
});
