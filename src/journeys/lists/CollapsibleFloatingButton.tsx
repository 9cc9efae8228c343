import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { useBottomBar } from '../../ui/bottomBars';
import { tint } from '../../ui/illustrations/tint';
import { AppImage, type AppImageProps } from '../../ui/pictures/AppImage';
import { raisedCard } from '../../ui/raisedCard';
import { Touchable } from '../../ui/Touchable';

interface CollapsibleFloatingButtonProps {
  source: AppImageProps['source'];
  title: string;
  tintColor: string;
  /** Shows only the icon, without the title. */
  shouldCollapse: boolean;
  isWaiting?: boolean;
  onPress: () => void;
}

/** A floating button for a list's main action, which can shrink to its icon. */
export const CollapsibleFloatingButton = (props: CollapsibleFloatingButtonProps) => (
  <Touchable
    {...useBottomBar()}
    onPress={() => props.onPress()}
    disabled={props.isWaiting}
    accessibilityLabel={props.title}
    style={styles.button}
  >
    <AppImage
      fontIcon
      renderOnlyIcon
      source={props.source}
      size={16}
      tintColor={props.tintColor}
      showSpinner={props.isWaiting}
      spinnerColor={props.tintColor}
    />
    {!props.shouldCollapse && (
      <AppText type={TextType.SEMIBOLD} style={{ color: props.tintColor }}>
        {props.title}
      </AppText>
    )}
  </Touchable>
);

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  button: {
    ...raisedCard,
    position: 'absolute',
    end: 40,
    bottom: 40,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 15,
    minWidth: 44,
    minHeight: 44,
    paddingHorizontal: 14,
    borderRadius: 22,
    backgroundColor: tint(Theme.PRIMARYCOLOR, 0.9),
  },
});
