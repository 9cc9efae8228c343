import type { Ref } from 'react';
import { ScrollView, View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { AppButton } from '../../../ui/AppButton';
import { AppText } from '../../../ui/AppText';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { BottomSheet } from '../../../ui/dialogs/BottomSheet';
import { AppImage } from '../../../ui/pictures/AppImage';
import { useInsets } from '../../../ui/useInsets';
import { askToRemove } from './askToRemove';
import { type AttachedFile, shownName } from './attachedFiles';

interface AttachedFilesSheetProps {
  ref: Ref<ModalBoxHandle>;
  files: AttachedFile[];
  onRemove: (file: AttachedFile) => void;
  onAddAnother: () => void;
}

/** The files of one kind that go with a comment. */
export function AttachedFilesSheet({ ref, files, onRemove, onAddAnother }: AttachedFilesSheetProps) {
  const { bottom } = useInsets();
  const { Theme } = CurrentTheme;
  const { buzz, common } = CurrentLanguage.Language;
  return (
    <BottomSheet ref={ref} swipeToClose={false} backdropOpacity={0.2} style={styles.sheet}>
      <ScrollView bounces={false}>
        {files.map((file, index) => (
          <View key={index} style={styles.row}>
            <AppText numberOfLines={1} style={styles.name}>
              {`${index + 1}. ${shownName(file)}`}
            </AppText>
            <AppImage
              fontIcon
              source={ImageAssets.trash}
              size={15}
              tintColor={Theme.ALERT}
              accessibilityLabel={`${common.deleteText} ${shownName(file)}`}
              onPress={() => askToRemove(common.alert.deleteConfirmationText, () => onRemove(file))}
              containerStyle={styles.remove}
              testID={`comment-file-remove-${index}`}
            />
          </View>
        ))}
      </ScrollView>
      <AppButton
        buttonNeutral
        textUppercase
        title={buzz.addAnotherOne}
        onPress={onAddAnother}
        containerStyle={[styles.add, { marginBottom: bottom + 16 }]}
        testID="comment-file-another"
      />
    </BottomSheet>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  sheet: { maxWidth: 500, maxHeight: '70%', paddingTop: 12, paddingBottom: 0 },
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 48, paddingStart: 20, paddingEnd: 8 },
  name: { flex: 1, color: Theme.TEXTCOLOR },
  remove: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  add: { marginTop: 12, marginHorizontal: 20, elevation: 0, shadowOpacity: 0 },
});
