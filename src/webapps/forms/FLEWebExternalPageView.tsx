import { useRef, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { TerminologyHelper } from '../../core/languages/TerminologyHelper';
import { readList, readRecord, readText } from '../../core/lib/readValues';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { showFailureBriefly } from '../../core/showFailure';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { FileAttachment } from '../../media/FileAttachment';
import { type FilePickerHandle, FilePickerView, type FileStatus } from '../../media/pickers/FilePickerView';
import { showIfStillFetching } from '../../media/pickers/noticeWhilePicking';
import type { CompletedUpload } from '../../media/uploads/requests';
import { UploadSheet } from '../../media/uploads/UploadSheet';
import { withDownloadPermission } from '../../media/viewers/downloadWithPermission';
import type { PickedFile } from '../../platform/pickers';
import { closeOwnScreen } from '../../shell/navigation/ownScreen';
import type { ScreenProps } from '../../shell/registry';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { WebAppHost, type WebAppHostHandle, type WebAppMessage } from '../WebAppHost';
import { webAppUser } from '../webAppContext';

interface FormsProps extends ScreenProps<'FLE_WEB_EXTERNAL_PAGE_VIEW'> {
  onCloseIframe?: () => void;
  /** More fields for the page's context. They replace those of the same names. */
  postMessage?: object;
  containerStyle?: StyleProp<ViewStyle>;
  feature?: string;
  page?: string;
}

/** The file that a form asks for. */
interface FileRequest {
  element: object;
  /** In MB; any size without it. */
  maxSize?: number;
  /** Lower-case extensions without a dot; all files when there are none. */
  types: string[];
}

const MEBIBYTE = 1024 * 1024;
const PAUSE = 300;

function readRequest({ message }: WebAppMessage): FileRequest {
  const { fileElementPayload, maxFileSize, supportedFileFormats } = readRecord(message);
  return {
    element: fileElementPayload,
    maxSize: maxFileSize ?? undefined,
    types: readList(supportedFileFormats).map((format) => readText(format).replace('.', '').toLowerCase()),
  };
}

function formsContext(feature: string, page: string, extras?: object) {
  const user = AppHelper.getAppUser();
  const services = AppHelper.MicroServiceTypes;
  return {
    languageKey: CurrentLanguage.languageKey,
    user: { ...webAppUser(), displayName: `${user.firstName} ${user.lastName}` },
    terminologyInfo: TerminologyHelper.retrieveUserTerminologyInfoString(),
    accessToken: AppHelper.retrieveUserToken(),
    themeColor: CurrentTheme.Theme.PRIMARYCOLOR,
    apiUrls: {
      vantemorApiUrl: AppHelper.getServerUrl(),
      frontlineEnablementApiUrl: services.FLE,
      approvalWorkflowApiUrl: services.APPROVER_WORKFLOW,
      fileUploadMicroServiceApiUrl: services.FILE_UPLOAD,
      vantemorModularApiUrl: services.MODULAR_MONOLITH,
      approvalWorkflowWebUrl: services.APPROVAL_WORKFLOW_WEB,
    },
    baseName: '',
    feature,
    page,
    userContext: AppHelper.UserContexts.LEARNER,
    organizationalMetaDataFields: JSON.stringify(user.organizationalMetaDataFields ?? []),
    apiUrlsString: JSON.stringify(services),
    trainingFormsConfig: JSON.stringify(ApplicationSettingsHelper.trainingFormsConfiguration),
    ...extras,
  };
}

/** Training forms: all that wait for the learner, or the one that a link or a notification leads to. */
export function FLEWebExternalPageView({
  navigation,
  route,
  onCloseIframe,
  postMessage,
  containerStyle,
  feature = 'forms',
  page = 'actioncenter',
}: FormsProps) {
  const { formData, isFromDeepLinking } = route.params ?? {};
  const [request, setRequest] = useState<FileRequest>({
    element: {},
    maxSize: 2,
    types: ['png', 'jpg', 'pdf'],
  });
  const [file, setFile] = useState<PickedFile | null>(null);
  const host = useRef<WebAppHostHandle>(null);
  const picker = useRef<FilePickerHandle>(null);
  const uploader = useRef<ModalBoxHandle>(null);

  const take = ({ error, response }: FileStatus) => {
    if (error || !response?.uri) return;
    const { maxSize } = request;
    if (maxSize !== undefined && (response.fileSize ?? 0) / MEBIBYTE > maxSize) {
      showFailureBriefly(`File size exceeds ${maxSize} MB`);
      return;
    }
    SimpleFileHelper.checkAndAddExtensionToFileName(response);
    setFile(response);
    setTimeout(() => uploader.current?.open(), PAUSE);
  };
  const hand = (reply: CompletedUpload) => {
    uploader.current?.close();
    host.current?.post({
      type: 'CAPTURE_FORM_FILE_UPLOAD',
      message: { file: { ...reply, referenceFileUrl: reply.url }, element: request.element },
    });
  };
  const handlers = {
    FORM_FILE_UPLOAD_REQUEST: (message: WebAppMessage) => {
      // A file that is still on its way would be given to the newest request.
      if (showIfStillFetching()) return;
      setRequest(readRequest(message));
      setTimeout(() => picker.current?.openPicker(), PAUSE);
    },
    FORM_FILE_DOWNLOAD_REQUEST: ({ message }: WebAppMessage) => {
      const file = readRecord(message);
      const { fileUrl } = file;
      if (!fileUrl) return;
      withDownloadPermission(() =>
        SimpleFileHelper.downloadAttachedFile({ ...file, fileUrl, consumableUrl: fileUrl }),
      );
    },
  };

  const opened = (isFromDeepLinking && formData) || page;
  return (
    <WebAppHost
      ref={host}
      service="FLE_MOBILE_WEB"
      replies={{
        FLE_WEB_LOADED: () => ({
          type: 'FLE_WEB_DATA_REQUEST',
          message: formsContext(feature, opened, postMessage),
        }),
      }}
      handlers={handlers}
      closeTypes={['CLOSE_IFRAME']}
      onClose={() => {
        onCloseIframe?.();
        closeOwnScreen(navigation);
      }}
      backKey="close"
      staysOnError
      hasCover
      allowsMixedMedia
      statusBarColor={CurrentTheme.Theme.PRIMARYCOLOR}
      pageStyle={containerStyle}
      testID="forms"
    >
      <FilePickerView
        // A new picker for other file types: it checks only once which sources have such files.
        key={request.types.join()}
        ref={picker}
        showMultipleOptions
        isUploadRestrictionEnabled
        isFromWebView
        hideCamera
        fileType={FileAttachment.AttachmentTypes.FILE}
        allowedFileTypes={request.types}
        onFileStatusChange={take}
      />
      {file && (
        <UploadSheet
          ref={uploader}
          fileResponse={file}
          onUploadCancel={() => uploader.current?.close()}
          onUploadComplete={hand}
        />
      )}
    </WebAppHost>
  );
}
