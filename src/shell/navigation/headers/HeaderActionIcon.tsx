import { useState } from 'react';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CommonStyles, commonHeaderTintColor } from '../../../core/theme/CommonStyles';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppButton } from '../../../ui/AppButton';
import { TextType } from '../../../ui/AppText';
import { Tooltip } from '../../../ui/dialogs/Tooltip';
import { HeaderIcon } from './HeaderIcon';
import type { HeaderAction } from './headerActions';

function HintIcon({ action: { icon, label, hint = '', key } }: { action: HeaderAction }) {
  const [isVisible, setIsVisible] = useState(false);
  return (
    <Tooltip
      isVisible={isVisible}
      text={hint}
      textType={TextType.XSMEDIUM}
      textStyle={styles.hint}
      lineHeight={18}
      numberOfLines={5}
      color={CurrentTheme.Theme.BLACK}
      style={styles.bubble}
      onClose={() => setIsVisible(false)}
    >
      <HeaderIcon icon={icon} label={label} onPress={() => setIsVisible(true)} testID={key} />
    </Tooltip>
  );
}

/** One action in the header of list screens: an icon, or an icon with a text. */
export function HeaderActionIcon({ action }: { action: HeaderAction }) {
  const { key, icon, label, onPress, isBusy, title, hint } = action;
  if (hint) return <HintIcon action={action} />;
  if (!title) {
    return <HeaderIcon icon={icon} label={label} onPress={onPress} isBusy={isBusy} testID={key} />;
  }
  return (
    <AppButton
      buttonNeutral
      title={title}
      onPress={() => onPress?.()}
      image={icon}
      fontIcon
      size={16}
      tintColor={commonHeaderTintColor}
      imageStyle={styles.glyph}
      textType={TextType.SEMIBOLD}
      textStyle={styles.words}
      containerStyle={[CommonStyles.hideShadow, styles.labelled]}
      testID={key}
    />
  );
}

const styles = AppStyleSheet.create({
  bubble: { minWidth: 220, maxWidth: 260, paddingHorizontal: 10, paddingVertical: 10 },
  hint: { fontSize: 13 },
  labelled: { width: 100, height: 44, paddingHorizontal: 0, backgroundColor: 'transparent' },
  glyph: { marginHorizontal: 5 },
  words: { color: commonHeaderTintColor },
});
