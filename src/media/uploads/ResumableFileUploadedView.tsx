import { UploadPanel } from './UploadPanel';
import { type UploadProps, useUpload } from './useUpload';

/** The panel that uploads one file, for as long as it is mounted. */
export function ResumableFileUploadedView(props: UploadProps) {
  return <UploadPanel upload={useUpload(props)} />;
}
