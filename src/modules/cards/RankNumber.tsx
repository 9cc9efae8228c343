import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { FontFamily } from '../../core/theme/fonts';
import { Svg, SvgText } from '../../ui/svg';

const SIZE = 120;
const BASELINE = 102;

/** The position of a card in a ranked list, as a large outlined number half outside the card. */
export function RankNumber({ index }: { index: number }) {
  const fromStart = index === 0 ? 30 : 24;
  return (
    <Svg width={SIZE} height={SIZE} style={styles.number}>
      <SvgText
        x={LocalesHelper.isRTL() ? SIZE - fromStart : fromStart}
        y={BASELINE}
        textAnchor="middle"
        fontSize={SIZE}
        fontWeight="bolder"
        fontFamily={FontFamily.BOLD}
        fill={CurrentTheme.Theme.WHITE}
        fillOpacity={0.8}
        stroke={CurrentTheme.Theme.TEXTCOLOR}
        strokeWidth={2.5}
        strokeLinejoin="round"
      >
        {index + 1}
      </SvgText>
    </Svg>
  );
}

const styles = AppStyleSheet.create({
  number: { position: 'absolute', bottom: 0, start: -40, zIndex: 1, pointerEvents: 'none' },
});
