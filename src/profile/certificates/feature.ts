import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';
import { MaxedSingleWidgetViewKeys } from '../../shell/widgets/MaxedSingleWidgetViewKeys';
import { newCertificateHeader } from './headers';
import type { UserCertificate } from './UserCertificate';

declare module '../../shell/routes' {
  interface Routes {
    CREATE_CERTIFICATE_VIEW: {
      /** Called once the server has the certificate. */
      onSuccess?: () => void;
      saveCertificate?: () => void;
      showSpinner?: boolean;
    };
    MODULE_CERTIFICATE_VIEW: { moduleData: { moduleId: number } };
    MY_CERTIFICATE_VIEW: { key?: string; title: string; certificate: UserCertificate };
  }
}

const loadWidget = async () => (await import('./MyCertificatesWidget')).MyCertificatesWidget;

/** The learner's certificates, and a form to add those earned elsewhere (`canAddCertificate`). */
export const certificates: Feature = {
  widgets: { myCertificates: { load: loadWidget } },
  fullScreenWidgets: {
    [MaxedSingleWidgetViewKeys.MY_CERTIFICATES]: { load: loadWidget, props: { horizontal: false } },
  },
  screens: {
    CREATE_CERTIFICATE_VIEW: {
      load: async () => (await import('./CreateCertificateView')).CreateCertificateView,
      header: newCertificateHeader,
    },
    MODULE_CERTIFICATE_VIEW: {
      load: async () => (await import('./ModuleCertificateView')).ModuleCertificateView,
      header: { headerShown: false },
    },
    MY_CERTIFICATE_VIEW: {
      load: async () => (await import('./CertificateView')).CertificateView,
      header: stackHeader({ titleParam: 'title' }),
    },
  },
};
