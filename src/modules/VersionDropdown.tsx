import { memo, useEffect, useRef, useState } from 'react';
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { ImageAssets } from '../core/theme/ImageAssets';
import { AppDropdown } from '../ui/AppDropdown';
import { AppText, TextType } from '../ui/AppText';
import type { ModalBoxHandle } from '../ui/dialogs/AppModalBox';
import { AppImage } from '../ui/pictures/AppImage';
import { Touchable } from '../ui/Touchable';

/** A version of a module. Each one is a module of its own, with its own id. */
export interface ModuleVersion {
  versionNumber: number;
  versionName: string;
  moduleId: number;
}

interface VersionDropdownProps {
  /** In the order in which the list shows them. */
  versionData: readonly ModuleVersion[];
  currentVersion: number | undefined;
  /** Called when a version is picked, even if it is the current one. */
  onSelect?: (version: ModuleVersion) => void;
  /** Whether the learner can pick another version. */
  enableDropdown?: boolean;
  /** Uses the colours of the enabled dropdown although it can't be pressed. */
  enabledState?: boolean;
  textType?: TextType;
  maxFontSizeMultiplier?: number;
  ctrStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** Says which version of a module is shown, and lets the learner pick another. */
export const VersionDropdown = memo(function VersionDropdown(props: VersionDropdownProps) {
  const { versionData, currentVersion, enableDropdown = false, enabledState = false } = props;
  const list = useRef<ModalBoxHandle>(null);
  const current = versionData.findIndex(({ versionNumber }) => versionNumber === currentVersion);
  const [active, setActive] = useState(current);
  useEffect(() => {
    if (current !== -1) setActive(current);
  }, [current]);

  const { PRIMARYCOLOR, WHITE, LIGHTGREY3, LIGHTGREY4 } = CurrentTheme.Theme;
  const isColored = enableDropdown || enabledState;
  const color = isColored ? WHITE : LIGHTGREY3;
  const pill = [styles.pill, { backgroundColor: isColored ? PRIMARYCOLOR : LIGHTGREY4 }, props.ctrStyle];
  const label = `${CurrentLanguage.Language.module.version} ${versionData[active]?.versionName ?? ''}`;
  const text = (
    <AppText
      type={props.textType ?? TextType.XSBOLD}
      numberOfLines={1}
      maxFontSizeMultiplier={props.maxFontSizeMultiplier}
      style={[styles.text, { color }, props.textStyle]}
    >
      {label}
    </AppText>
  );
  if (!enableDropdown) return <View style={pill}>{text}</View>;

  const pick = (version: ModuleVersion, index: number) => {
    list.current?.close();
    setActive(index);
    props.onSelect?.(version);
  };
  return (
    <>
      <Touchable
        onPress={() => list.current?.open()}
        aria-haspopup="listbox"
        hitSlop={{ top: 8, bottom: 8 }}
        style={pill}
      >
        {text}
        <AppImage fontIcon renderOnlyIcon source={ImageAssets.downArrowSVG} size={14} tintColor={color} />
      </Touchable>
      <AppDropdown
        modalRef={list}
        data={versionData}
        displayValueKey="versionName"
        idValueKey="versionNumber"
        activeIndex={active}
        onItemSelect={pick}
        backdropColor={CurrentTheme.Theme.BLACK}
      />
    </>
  );
});

const styles = AppStyleSheet.create({
  pill: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    maxWidth: '100%',
    minHeight: 26,
    paddingHorizontal: 10,
    borderRadius: 13,
  },
  text: { flexShrink: 1 },
});
