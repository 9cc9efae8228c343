import { type Ref, useImperativeHandle, useRef } from 'react';
import { Easing, ScrollView, View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { GlyphName } from '../../core/theme/glyphNames';
import { AppText, TextType } from '../../ui/AppText';
import { useBottomBar } from '../../ui/bottomBars';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { InfoAlert } from '../../ui/dialogs/InfoAlert';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { useInsets } from '../../ui/useInsets';
import { FileFormatHelper } from '../FileFormatHelper';

const ROW_HEIGHT = 70;

export interface AttachmentOption {
  name: string;
  /** Key of an icon in `ImageAssets`. */
  icon: GlyphName;
  /** Shown in brackets after the name, unless it is 0. */
  count?: number;
  onPress: () => void;
}

export interface AttachmentOptionsHandle {
  openModal(): void;
  closeModal(): void;
}

interface AttachmentOptionsModalViewProps {
  options: AttachmentOption[];
  /** Shows which file types are accepted above the options. */
  isUploadRestrictionEnabled?: boolean;
  allowedFileTypes?: string[];
  ref?: Ref<AttachmentOptionsHandle>;
}

/** A bottom sheet with a list of options. Pressing one closes the sheet, then runs it. */
export function AttachmentOptionsModalView(props: AttachmentOptionsModalViewProps) {
  const { options, isUploadRestrictionEnabled = false, allowedFileTypes = [] } = props;
  const box = useRef<ModalBoxHandle>(null);
  const { bottom } = useInsets();
  // The notice that an earlier file has arrived must not cover an option.
  const bar = useBottomBar();
  useImperativeHandle(props.ref, () => ({
    openModal: () => box.current?.open(),
    closeModal: () => box.current?.close(),
  }));
  return (
    <AppModalBox
      ref={box}
      position="bottom"
      animationDuration={250}
      easing={Easing.elastic(0.5)}
      backButtonClose
      backdropColor={CurrentTheme.Theme.BLACK}
      backdropOpacity={0.2}
      style={styles.box}
    >
      <ScrollView bounces={false} contentContainerStyle={{ paddingBottom: bottom }}>
        <View {...bar}>
          {isUploadRestrictionEnabled && (
            <View style={styles.notice}>
              <InfoAlert
                infoShort={FileFormatHelper.getSupportedFormatsInfo(allowedFileTypes)}
                textType={TextType.SNORMAL}
              />
            </View>
          )}
          {options.map(({ name, icon, count = 0, onPress }, index) => (
            <Touchable
              key={name}
              onPress={() => {
                box.current?.close();
                onPress();
              }}
              style={[styles.row, index > 0 && styles.line]}
            >
              <AppImage
                fontIcon
                renderOnlyIcon
                source={icon}
                size={24}
                tintColor={CurrentTheme.Theme.TEXTCOLORTHREE}
              />
              <AppText numberOfLines={1} style={styles.label}>
                {count > 0 ? `${name} (${count})` : name}
              </AppText>
            </Touchable>
          ))}
        </View>
      </ScrollView>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: {
    alignSelf: 'center',
    width: '100%',
    maxWidth: 500,
    maxHeight: '90%',
    paddingBottom: 0,
    overflow: 'hidden',
  },
  notice: { minHeight: ROW_HEIGHT, justifyContent: 'center', paddingHorizontal: 16, paddingVertical: 8 },
  row: { height: ROW_HEIGHT, flexDirection: 'row', alignItems: 'center', gap: 16, paddingHorizontal: 24 },
  line: { borderTopWidth: 1, borderColor: Theme.BORDER2 },
  label: { flex: 1, color: Theme.TEXTCOLOR },
});
