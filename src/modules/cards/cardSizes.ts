import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { DeviceHelper } from '../../core/device/DeviceHelper';
import { gridColumns } from '../../ui/cards/gridColumns';
import { textScale } from '../../ui/textScale';

const ITEM_HORIZONTAL_MARGIN = 13;
/** The height of a card in a grid. */
export const ITEM_HEIGHT = DeviceHelper.isTablet() ? 320 : 280;

/** The height of a card's lower part, which holds the texts. */
const TEXT_HEIGHT = 130;
const largerTexts = () => TEXT_HEIGHT * (textScale() - 1);

/** The height of a card in a strip, if `style` sets one: larger texts add to it. */
export function stripCardHeight(style: StyleProp<ViewStyle>): number | undefined {
  const { height } = StyleSheet.flatten(style) ?? {};
  return typeof height === 'number' ? height + largerTexts() : undefined;
}

export const gridCardWidth = (windowWidth: number) => windowWidth / gridColumns() - ITEM_HORIZONTAL_MARGIN;

/** The height of a card in a grid, by the lines that it may have. */
export function gridCardHeight(hasActivityLine: boolean, hasSkillName: boolean): number {
  const height = [240, 280, 330][Number(hasActivityLine) + Number(hasSkillName)];
  const forTablets = DeviceHelper.isTablet() ? 40 : 0;
  return height + forTablets + largerTexts();
}
