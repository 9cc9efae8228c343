import { AppHelper } from '../../core/AppHelper';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { requestJson } from '../../core/requests/request';
import { registry } from '../../shell/registry';
import type { CertificateViewer } from './moduleEndSteps';

/** Has the learner's certificate for a module made, saves it and shows it. Resolves once that is over. */
export async function openCertificate(moduleId: number): Promise<void> {
  const user = AppHelper.getAppUser();
  const { imagePath } = await requestJson<{ imagePath: string }>({
    serviceUrl: AppHelper.getApiUrl('api/admin/generateCertificateForUser'),
    parameterString: JSON.stringify({ courseId: moduleId }),
    userName: user.userName,
    isOfflineEnabled: user.allowOffline(),
  });
  const View = (await registry.screens().MODULE_CERTIFICATE_VIEW!.load!()) as unknown as CertificateViewer;
  await new Promise<void>((resolve) => {
    View.viewCertificate({
      certificateURL: imagePath,
      name: SimpleFileHelper.getFileNameFromPath(imagePath),
      callback: resolve,
    });
  });
}
