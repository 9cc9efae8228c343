import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showSnackbar } from '../../core/notices';
import { isPermissionsDenied, requestStoragePermissions } from '../../core/permissions/PermissionsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SNACKBAR_DURATION } from '../../core/theme/constants';
import { type PickedFile, pickers } from '../../platform/pickers';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { useLiveText } from '../../ui/useAnnouncement';
import { useLatest } from '../../ui/useLatest';
import { FileAttachment } from '../FileAttachment';
import { FileErrorTypes } from '../FileErrorTypes';
import type { FileProcessResponse } from '../FileProcessResponse';
import { noticeWhilePicking } from '../pickers/noticeWhilePicking';
import { abortFileProcessing, awaitConversion, uploadDocument } from './documentParser';
import { UploadProgress } from './UploadProgress';

interface FileUploaderHandle {
  /** Calls `onProcessComplete`. For owners that turned `autoTriggerProcessCompleteHandler` off. */
  informProcessCompletion(record: FileProcessResponse, completionMode?: number): void;
}

interface FileUploaderViewProps {
  ref?: Ref<FileUploaderHandle>;
  contextId?: string;
  contextType?: string;
  attachmentId?: string;
  /** One of `FileAttachment.AttachmentTypes`. */
  fileType?: number;
  /** Where the progress bar stands, from 0 to 1, when the server begins to convert the uploaded file. */
  uploadProgressFraction?: number;
  autoTriggerProcessCompleteHandler?: boolean;
  /** Seconds between the end of the process and the call of `onProcessComplete`. */
  autoTriggerProcessCompleteInterval?: number;
  /** Called with the processed file, or with a `customReason` if picking a file gave none. */
  onProcessComplete: (result: {
    completionMode?: number;
    processedFileConfig?: Record<string, any>;
    error?: unknown;
    customReason?: number;
  }) => void;
  /** Called after a cancel or a failed upload. `reply` is the server's answer to a late cancel. */
  onProcessAborted: (reply?: any) => void;
  /** The file to upload if `ignorePicker` is set. */
  fileObject?: Partial<PickedFile>;
  ignorePicker?: boolean;
  isIntendedTouch?: (isIntended: true) => void;
}

type UploadState =
  'READY_TO_UPLOAD' | 'FILE_LOADED' | 'UPLOADING' | 'CONVERTING' | 'PROCESS_COMPLETE' | 'UPLOAD_ERROR';

const { AttachmentTypes } = FileAttachment;
const documentTypes: Record<number, string[]> = {
  [AttachmentTypes.FILE]: ['*/*'],
  [AttachmentTypes.AUDIO]: ['audio/*'],
  [AttachmentTypes.VIDEO]: ['*/*'],
};

const showText = (text: string, backgroundColor: string, duration?: number) =>
  showSnackbar({ text, backgroundColor, duration });

/** Uploads a document and waits until the server has converted it into pages. */
export function FileUploaderView(props: FileUploaderViewProps) {
  const { uploadProgressFraction = 0.25, autoTriggerProcessCompleteHandler = true } = props;
  const [state, setState] = useState<UploadState>('READY_TO_UPLOAD');
  const [file, setFile] = useState<PickedFile | null>(null);
  const [percent, setPercent] = useState(0);
  const [isCancelled, setCancelled] = useState(false);
  const latest = useLatest(props);
  /** The running upload. Not in React's state, because `cancel` needs the current values at once. */
  const [work] = useState(() => ({
    isCancelled: false,
    isSent: false,
    isAborting: false,
    hasEnded: false,
    record: null as FileProcessResponse | null,
    transfer: new AbortController(),
    timers: new Set<ReturnType<typeof setTimeout>>(),
  }));
  const after = (milliseconds: number, run: () => void) => work.timers.add(setTimeout(run, milliseconds));
  const clearTimers = () => {
    for (const timer of work.timers) clearTimeout(timer);
  };

  const { Theme } = CurrentTheme;
  const texts = CurrentLanguage.Language;

  const end = (...reply: [reply?: any]) => {
    if (work.hasEnded) return;
    work.hasEnded = true;
    latest.current.onProcessAborted(...reply);
  };
  const endOnServer = (record: FileProcessResponse) => {
    if (work.isAborting) return;
    work.isAborting = true;
    clearTimers();
    abortFileProcessing(record).then(end, () => end());
  };

  const informProcessCompletion = (record: FileProcessResponse, completionMode = 0) => {
    if (work.isCancelled) return;
    const { contextId, contextType, attachmentId, fileName, convertedPagesInfo, errorCode } = record;
    latest.current.onProcessComplete({
      completionMode,
      processedFileConfig: {
        contextId,
        contextType,
        attachmentId,
        fileName,
        extension: SimpleFileHelper.getFileExtensionFromFileUrl(fileName),
        convertedPagesInfo,
        errorCode,
      },
    });
  };
  useImperativeHandle(props.ref, () => ({ informProcessCompletion }));

  const load = (picked: Partial<PickedFile>) => {
    if (!picked.uri) {
      const customReason = FileErrorTypes.FILEPATHNOTAVAILABLE;
      latest.current.onProcessComplete({ error: picked, customReason });
      return;
    }
    setFile(picked as PickedFile);
    setState('FILE_LOADED');
  };

  const choose = async () => {
    const { ignorePicker, fileObject = {}, fileType = AttachmentTypes.FILE } = latest.current;
    if (ignorePicker) {
      if (fileObject.uri) {
        fileObject.fileName ||= SimpleFileHelper.getFileNameFromPath(fileObject.uri);
        fileObject.type ||= AppHelper.getFileMimeType(fileObject.fileName);
      }
      load(fileObject);
      return;
    }
    const types = documentTypes[fileType];
    if (!types) return;
    try {
      if (PlatformHelper.isAndroid() && isPermissionsDenied(await requestStoragePermissions())) {
        showText(texts.fileUpload.needPermissionText, Theme.ALERT, SNACKBAR_DURATION);
        return;
      }
      const picked = await noticeWhilePicking(pickers.pickDocuments({ types }));
      load(await SimpleFileHelper.getDocumentPickerFileResponse(picked ?? []));
    } catch (error) {
      latest.current.onProcessComplete({ error, customReason: FileErrorTypes.PICKERERROR });
    }
  };

  const process = async (picked: PickedFile): Promise<FileProcessResponse> => {
    const { contextId = '0', contextType = '0', attachmentId = '0' } = props;
    const record = await uploadDocument({
      file: picked,
      context: { contextId, contextType, attachmentId },
      onProgress: (fraction) => {
        work.isSent = fraction >= 1;
        setPercent(Math.round(fraction * 10) * 10);
      },
      signal: work.transfer.signal,
    });
    work.record = record;
    if (work.isCancelled || !record.isConversionRequired) return record;
    return awaitConversion({
      record,
      wait: (milliseconds) =>
        new Promise((resolve) => {
          if (!work.isCancelled) after(milliseconds, resolve);
        }),
      onProgress: (fraction, current) => {
        work.record = current;
        setState('CONVERTING');
        setPercent(Math.trunc((fraction * (1 - uploadProgressFraction) + uploadProgressFraction) * 100));
      },
    });
  };

  const start = async (picked: PickedFile) => {
    setState('UPLOADING');
    work.transfer = new AbortController();
    let record: FileProcessResponse;
    try {
      record = await process(picked);
    } catch {
      if (work.isCancelled) {
        // `cancel` calls `end` itself, unless all bytes were sent and the server's answer was still missing.
        if (!work.transfer.signal.aborted && !work.isAborting) end();
        return;
      }
      setState('UPLOAD_ERROR');
      const complain = () => showText(texts.fileUpload.errorUploadingFile, Theme.ALERT);
      // With a record, the server has the file: the panel stays open, and the user can cancel the conversion.
      if (work.record) complain();
      else {
        setTimeout(() => {
          end();
          complain();
        }, 500);
      }
      return;
    }
    if (work.isCancelled) {
      endOnServer(record);
      return;
    }
    setState('PROCESS_COMPLETE');
    setPercent(100);
    showText(texts.fileUpload.fileUploadedSuccessfully, Theme.SUCCESS);
    if (autoTriggerProcessCompleteHandler) {
      after((props.autoTriggerProcessCompleteInterval ?? 0) * 1000, () => informProcessCompletion(record));
    }
  };

  const touch = () => props.isIntendedTouch?.(true);
  const cancel = () => {
    touch();
    work.isCancelled = true;
    // A failed upload may have called `end` before. The owner has to be notified of this cancel as well.
    work.hasEnded = false;
    setCancelled(true);
    if (work.record) endOnServer(work.record);
    else if (state !== 'UPLOADING') end();
    else if (!work.isSent) {
      work.transfer.abort();
      after(1500, () => end());
    }
  };
  const press = () => {
    touch();
    if (file) void start(file);
    else void choose();
  };

  const begin = useEffectEvent(() => void choose());
  const leave = useEffectEvent(() => {
    // The panel is gone: abort everything, and report nothing to its owner.
    work.isCancelled = true;
    work.hasEnded = true;
    clearTimers();
    work.transfer.abort();
  });
  useEffect(() => {
    const timer = setTimeout(() => begin(), 300);
    return () => {
      clearTimeout(timer);
      leave();
    };
  }, []);

  const isBusy = state === 'UPLOADING' || state === 'CONVERTING';
  const { fileName = '' } = file ?? {};
  const outcome =
    state === 'PROCESS_COMPLETE'
      ? texts.fileUpload.fileUploadedSuccessfully
      : state === 'UPLOAD_ERROR' && !isCancelled
        ? texts.fileUpload.errorUploadingFile
        : fileName;
  useLiveText(isBusy ? '' : outcome);
  return (
    <View style={styles.panel} onTouchStart={touch}>
      <AppText type={TextType.MSEMIBOLD} accessibilityRole="header">
        {texts.activity.quiz.areYouSure}
      </AppText>
      {isBusy ? (
        <UploadProgress
          fileName={fileName}
          extension={SimpleFileHelper.getFileExtensionFromFileUrl(fileName)}
          progress={percent / 100}
        />
      ) : (
        <AppText
          numberOfLines={1}
          ellipsizeMode="middle"
          accessibilityLiveRegion="polite"
          style={styles.outcome}
        >
          {outcome}
        </AppText>
      )}
      <View style={styles.buttons}>
        <AppButton
          buttonNeutral
          title={isCancelled ? texts.fileUpload.cancellingText : texts.module.cancelText}
          disabled={isCancelled || state === 'CONVERTING' || state === 'PROCESS_COMPLETE'}
          onPress={cancel}
        />
        <AppButton
          buttonNeutral
          title={isBusy ? texts.fileUpload.uploadingText : texts.fileUpload.uploadText}
          disabled={isCancelled || (state !== 'READY_TO_UPLOAD' && state !== 'FILE_LOADED')}
          onPress={press}
        />
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  panel: {
    position: 'absolute',
    bottom: 0,
    alignSelf: 'center',
    width: '100%',
    maxWidth: 500,
    padding: 20,
    gap: 16,
    backgroundColor: Theme.BACKGROUNDCOLOR,
    shadowColor: Theme.SHADOW2,
    shadowOffset: { width: 0, height: 0 },
    shadowRadius: 3,
    shadowOpacity: 1,
    elevation: 8,
  },
  outcome: { color: Theme.TEXTCOLOR, minHeight: 24 },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: 12 },
});
