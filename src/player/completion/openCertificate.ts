import { AppHelper } from '../../core/AppHelper';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { postJson } from '../../core/requests/request';
import { registry } from '../../shell/registry';
import type { CertificateViewer } from './moduleEndSteps';

/** Has the learner's certificate for a module made, saves it and shows it. Resolves once that is over. */
export async function openCertificate(moduleId: number): Promise<void> {
  const user = AppHelper.getAppUser();
  const { imagePath } = await postJson<{ imagePath: string }>(
    AppHelper.getApiUrl('api/admin/generateCertificateForUser'),
    { courseId: moduleId },
    { userName: user.userName, isOfflineEnabled: user.allowOffline() },
  );
  const View = (await registry.screens().MODULE_CERTIFICATE_VIEW!.load!()) as unknown as CertificateViewer;
  await new Promise<void>((resolve) => {
    View.viewCertificate({
      certificateURL: imagePath,
      name: SimpleFileHelper.getFileNameFromPath(imagePath),
      callback: resolve,
    });
  });
}
