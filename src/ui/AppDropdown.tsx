import { memo, type Ref } from 'react';
import { FlatList, type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { ColorHelper } from '../core/theme/ColorHelper';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { ImageAssets } from '../core/theme/ImageAssets';
import { AppText, TextType } from './AppText';
import type { ModalBoxHandle, ModalBoxProps } from './dialogs/AppModalBox';
import { OverlayModalBox } from './dialogs/OverlayModalBox';
import { AppImage } from './pictures/AppImage';
import { Touchable } from './Touchable';
import { linesFor } from './textScale';
import { useInsets } from './useInsets';

interface AppDropdownProps<Item extends object = any> {
  data: readonly Item[];
  /** Called with the chosen item. The list stays open: the caller closes it through `modalRef`. */
  onItemSelect: (item: Item, index: number) => void;
  modalRef: Ref<ModalBoxHandle>;
  /** What the choice is about, above the items. */
  title?: string;
  /**
   * `box`: within the box. `above`: in white on the backdrop, which is then darker. `top`: in a bar across
   * the top of the screen.
   */
  titlePlace?: 'box' | 'above' | 'top';
  /** The current item, by its place or by its identity. */
  activeIndex?: number;
  activeId?: unknown;
  displayValueKey?: string;
  idValueKey?: string;
  position?: ModalBoxProps['position'];
  modalStyle?: StyleProp<ViewStyle>;
  backdropColor?: string;
  textStyle?: StyleProp<TextStyle>;
  backbuttonClose?: boolean;
  backdropPressToClose?: boolean;
  numberOfLines?: number;
}

interface RowProps {
  text: string;
  isCurrent: boolean;
  numberOfLines: number;
  textStyle: StyleProp<TextStyle>;
  onPress: () => void;
}

function Row({ text, isCurrent, numberOfLines, textStyle, onPress }: RowProps) {
  return (
    <Touchable
      accessibilityRole="radio"
      aria-checked={isCurrent}
      onPress={onPress}
      style={[styles.row, isCurrent && styles.currentRow]}
    >
      <AppText
        type={TextType.NORMAL}
        numberOfLines={linesFor(numberOfLines)}
        style={[styles.text, textStyle, isCurrent && styles.currentText]}
      >
        {text}
      </AppText>
      {isCurrent && (
        <AppImage
          fontIcon
          renderOnlyIcon
          source={ImageAssets.tickSVG2}
          size={24}
          tintColor={CurrentTheme.Theme.COMPLETED_TEXT}
        />
      )}
    </Touchable>
  );
}

function TitleBar({ title }: { title?: string }) {
  const { top } = useInsets();
  return (
    <View style={[styles.bar, { marginTop: top }]}>
      <AppText type={TextType.SEMIBOLD} accessibilityRole="header" numberOfLines={1} style={styles.barText}>
        {title}
      </AppText>
    </View>
  );
}

/** A floating list to pick one item from. */
export const AppDropdown = memo(function AppDropdown({
  data,
  onItemSelect,
  modalRef,
  title,
  titlePlace = 'box',
  activeIndex,
  activeId = -1,
  displayValueKey = 'display',
  idValueKey = 'id',
  position = 'center',
  modalStyle,
  backdropColor = CurrentTheme.Theme.WHITE,
  textStyle,
  backbuttonClose = true,
  backdropPressToClose = true,
  numberOfLines = 1,
}: AppDropdownProps) {
  return (
    <OverlayModalBox
      ref={modalRef}
      position={position}
      backdropColor={backdropColor}
      backdropOpacity={titlePlace === 'above' ? 0.6 : 0.3}
      backdropContent={titlePlace === 'top' && <TitleBar title={title} />}
      label={titlePlace === 'top' ? title : undefined}
      animationDuration={250}
      swipeToClose
      backButtonClose={backbuttonClose}
      backdropPressToClose={backdropPressToClose}
      style={[styles.box, modalStyle]}
    >
      {title && titlePlace !== 'top' && (
        <AppText
          type={TextType.BOLD}
          accessibilityRole="header"
          style={[styles.title, titlePlace === 'above' && styles.titleAbove]}
        >
          {title}
        </AppText>
      )}
      <View role="radiogroup" aria-label={title} style={styles.group}>
        <FlatList
          data={data}
          keyExtractor={(_, index) => String(index)}
          renderItem={({ item, index }) => (
            <Row
              text={String(item[displayValueKey] ?? '')}
              isCurrent={index === activeIndex || item[idValueKey] === activeId}
              numberOfLines={numberOfLines}
              textStyle={textStyle}
              onPress={() => onItemSelect(item, index)}
            />
          )}
          // Enough rows to fill the box on a tablet: with fewer, the list would open small, and then jump.
          initialNumToRender={24}
          bounces={false}
          showsVerticalScrollIndicator={false}
          style={styles.list}
        />
      </View>
    </OverlayModalBox>
  );
}) as <Item extends object>(props: AppDropdownProps<Item>) => React.ReactNode;

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: '80%', maxWidth: 480, minHeight: 100, maxHeight: '80%', borderRadius: 12 },
  title: { marginTop: 20, marginHorizontal: 20, color: Theme.TEXTCOLOR },
  titleAbove: {
    position: 'absolute',
    bottom: '100%',
    start: 0,
    end: 0,
    marginTop: 0,
    marginBottom: 10,
    textAlign: 'center',
    color: Theme.WHITE,
  },
  bar: {
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
    backgroundColor: Theme.BACKGROUNDCOLOR,
  },
  barText: { color: Theme.BLACK },
  group: { flexShrink: 1 },
  list: { flexGrow: 0, marginVertical: 8 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 48,
    paddingVertical: 6,
    paddingHorizontal: 12,
    marginHorizontal: 8,
    borderRadius: 8,
  },
  currentRow: {
    backgroundColor: ColorHelper(Theme.PRIMARYCOLOR)
      .alpha(10 / 255)
      .css(),
  },
  text: { flex: 1, marginEnd: 8, color: Theme.TEXTCOLORFOUR },
  currentText: { color: Theme.BLACK },
});
