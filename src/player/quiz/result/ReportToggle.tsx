import { type ReactNode, useRef, useState } from 'react';
import { LayoutAnimation, View } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { AppText, TextType } from '../../../ui/AppText';
import { AppImage } from '../../../ui/pictures/AppImage';
import { Touchable } from '../../../ui/Touchable';

interface ReportToggleProps {
  title: string;
  /** Gets the vertical position of the block. */
  onOpened: (y: number) => void;
  children: ReactNode;
  testID: string;
}

/** A part of the report that opens below its title. */
export function ReportToggle({ title, onOpened, children, testID }: ReportToggleProps) {
  const [isOpen, setIsOpen] = useState(false);
  const top = useRef(0);
  const toggle = () => {
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    setIsOpen(!isOpen);
    if (!isOpen) onOpened(top.current);
  };
  return (
    <View
      style={styles.block}
      onLayout={({ nativeEvent }) => {
        top.current = nativeEvent.layout.y;
      }}
    >
      <Touchable onPress={toggle} aria-expanded={isOpen} style={styles.title} testID={testID}>
        <AppText type={TextType.SEMIBOLD} style={styles.text}>
          {title}
        </AppText>
        <AppImage
          fontIcon
          renderOnlyIcon
          source={isOpen ? ImageAssets.upArrowSVG : ImageAssets.downArrowSVG}
          size={20}
          tintColor={CurrentTheme.Theme.PRIMARYCOLOR}
        />
      </Touchable>
      {isOpen && children}
    </View>
  );
}

const styles = AppStyleSheet.create({
  block: { alignSelf: 'stretch', alignItems: 'center', gap: 8 },
  title: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44, paddingHorizontal: 12 },
  text: { color: CurrentTheme.Theme.PRIMARYCOLOR },
});
