import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { SimpleFileHelper } from '../../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { downloadWithPermission } from '../../../media/viewers/downloadWithPermission';
import { AppText, TextType } from '../../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { IndicatorSize, LoadingMask } from '../../../ui/LoadingMask';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { useLoad } from '../../../ui/lists/useLoad';
import { AppImage } from '../../../ui/pictures/AppImage';
import { Touchable } from '../../../ui/Touchable';
import { getFileAttachments } from './requests';

export interface AttachmentListHandle {
  openModal(): void;
  closeModal(): void;
}

interface AttachmentListModalViewProps {
  ref?: Ref<AttachmentListHandle>;
  moduleId: number;
  batchId: number;
}

const never = () => false;

/** The files that belong to a batch, to download. */
export function AttachmentListModalView({ ref, moduleId, batchId }: AttachmentListModalViewProps) {
  const box = useRef<ModalBoxHandle>(null);
  const [isNeeded, setNeeded] = useState(false);
  const load = useLoad({
    key: ['batchFiles', moduleId, batchId],
    load: () => getFileAttachments(moduleId, batchId),
    isEmpty: never,
    isEnabled: isNeeded,
  });
  const files = load.data ?? [];
  useImperativeHandle(ref, () => ({
    openModal: () => {
      if (files.length === 0) void load.refresh();
      setNeeded(true);
      box.current?.open();
    },
    closeModal: () => box.current?.close(),
  }));

  const { buzz, common } = CurrentLanguage.Language;
  return (
    <AppModalBox ref={box} backButtonClose backdropColor={CurrentTheme.Theme.BLACK} style={styles.box}>
      <View style={styles.header}>
        <AppText type={TextType.SEMIBOLD} accessibilityRole="header" style={styles.name}>
          {buzz.attachmentsText}
        </AppText>
        <AppImage
          fontIcon
          source={ImageAssets.cancelSVG}
          size={14}
          tintColor={CurrentTheme.Theme.TEXTCOLOR}
          onPress={() => box.current?.close()}
        />
      </View>
      <DataFetchAndDisplayPattern
        loadingState={load.loadingState}
        showFetchingMessage={() => <LoadingMask size={IndicatorSize.SMALL} style={styles.state} />}
        showOfflineNotAvailableMessage={() => (
          <AppText style={[styles.state, styles.failure]}>{common.emptyView.somethingIsBroken}</AppText>
        )}
        showData={() => (
          <ScrollView bounces={false} showsVerticalScrollIndicator={false}>
            {files.map((file, index) => (
              <Touchable
                key={file.attachmentId ?? index}
                onPress={() => downloadWithPermission(file)}
                style={styles.file}
              >
                <AppText numberOfLines={1} style={styles.name}>
                  {SimpleFileHelper.getFileNameFromPath(file.fileUrl)}
                </AppText>
                <AppImage
                  fontIcon
                  renderOnlyIcon
                  source={ImageAssets.downloadSVG}
                  size={18}
                  tintColor={CurrentTheme.Theme.PRIMARYCOLOR}
                />
              </Touchable>
            ))}
          </ScrollView>
        )}
      />
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: {
    width: '80%',
    maxWidth: 480,
    minHeight: 90,
    maxHeight: '50%',
    justifyContent: 'flex-start',
    overflow: 'hidden',
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 48, paddingHorizontal: 16 },
  name: { flex: 1, color: Theme.TEXTCOLOR },
  state: { flex: 0, padding: 16, backgroundColor: Theme.TRANSPARENT },
  failure: { textAlign: 'center', color: Theme.TEXTCOLORTWO },
  file: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 44,
    paddingHorizontal: 16,
    borderTopWidth: 1,
    borderColor: Theme.BORDER2,
  },
});
