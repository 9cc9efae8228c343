import type { Texts } from '../texts.ts';

export const profile: Texts['profile'] = {
  alert: {
    cannotConvertImage: 'لا يمكن استخدام هذه الصورة. اختر صورة أخرى.',
    cannotLoadImage: 'تعذّر تحميل الصورة. حاول مرة أخرى.',
    companyChangeMessage: 'لا يمكن تغيير شركتك هنا. تواصل مع المسؤول.',
    currentPasswordError: 'كلمة المرور الحالية غير صحيحة. حاول مرة أخرى.',
    failedUpdatingProfile: 'تعذّر تحديث ملفك الشخصي. حاول مرة أخرى.',
    passwordMayBeSaved:
      'لم يرد الخادم. حاول مرة أخرى، وإذا طُلب منك تسجيل الدخول أولًا فجرّب كلمة المرور الجديدة.',
  },
  choosePassword: 'اختر كلمة مرور جديدة',
  confirmPassword: 'تأكيد كلمة المرور الجديدة',
  emailId: 'البريد الإلكتروني',
  faceVerification: 'التحقق من الوجه',
  fetchingView: {
    profileInfoFetchMessage: 'جارٍ تحميل ملفك الشخصي…',
  },
  firstName: 'الاسم الأول',
  lastName: 'اسم العائلة',
  mobileNumber: 'رقم الجوال',
  newPassword: 'كلمة المرور الجديدة',
  oldPassword: 'كلمة المرور الحالية',
  password: 'كلمة المرور',
  passwordEmpty: 'املأ هذا الحقل.',
  passwordNoMatch: 'كلمتا المرور الجديدتان غير متطابقتين.',
  passwordNoStrength: 'كلمة المرور هذه لا تستوفي قواعد مؤسستك.',
  passwordSame: 'اختر كلمة مرور مختلفة عن الحالية.',
  PIIDataPdf: {
    DownloadPIICTA: 'تنزيل بياناتي',
    generalInformationTitle: 'معلومات عامة',
    pictureInformationTitle: 'الصورة',
    title: 'بياناتك الشخصية',
    userProfileLabel: 'صورة الملف الشخصي',
  },
  selectLabel: 'اختيار %label%',
  userId: 'معرّف المستخدم',
};
