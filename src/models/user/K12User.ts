import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { UserContexts } from '../../core/session/constants';
import { type PermissionWithMeta, permissionMetaData, User, type UserRecord } from './User';

const CourseLevelPermissions = {
  ENROL_USERS: 110,
  VIEW_TEACHER_ANALYTICS: 111,
  CREATE_MASTER_LESSONS_AND_PLANS: 120,
  SHARE_LESSON_PLANS: 121,
  DELIVER_LESSONS: 122,
  VIEW_STUDENT_ANALYTICS: 123,
  GRADE_ASSESSMENTS: 124,
  MAKE_FORUM_POSTS_TEACHER: 125,
  PERSONALIZE_LESSON_PLANS: 126,
  CREATE_LESSONS_AND_PLANS: 127,
  REPLY_TO_FORUM_POSTS_TEACHER: 128,
  LEARN_LESSONS: 130,
  MAKE_FORUM_POSTS_STUDENT: 131,
  REPLY_TO_FORUM_POSTS_STUDENT: 132,
  ATTEND_LIVE_CLASSES: 133,
  VIEW_WARD_ANALYTICS: 140,
} as const;

/** A user of a school, whose learning is ordered by courses. */
export class K12User extends User {
  static CourseLevelPermissions = CourseLevelPermissions;

  studentUserName: string;
  reportees: any[];
  managers: any[];
  permissions: number[] | null = null;
  permissionsWithMeta: PermissionWithMeta[] | null = null;

  constructor(record: UserRecord = {}) {
    super(record);
    this.clientSegment = User.ClientSegments.K12;
    this.studentUserName = record.studentUserName || '';
    this.reportees = record.reportees || [];
    this.managers = record.managers || [];
  }

  getSubjectsMethodName(context: number | string) {
    switch (Number(context)) {
      case UserContexts.TEACHER:
        return 'api/course/getCoursesForTeacher';
      case UserContexts.STUDENT:
        return 'api/course/getCoursesForStudent';
      default:
        return 'api/course/';
    }
  }

  setSubjectLevelPermissions(ids: number[]) {
    this.permissions = ids;
  }
  setSubjectLevelPermissionsWithMeta(permissions: PermissionWithMeta[]) {
    this.permissionsWithMeta = permissions;
  }

  private holdsOneOf(...ids: number[]) {
    return this.permissions?.some((id) => ids.includes(id)) ?? false;
  }
  canAddBuzz() {
    const { MAKE_FORUM_POSTS_TEACHER, MAKE_FORUM_POSTS_STUDENT } = CourseLevelPermissions;
    return this.permissions === null || this.holdsOneOf(MAKE_FORUM_POSTS_TEACHER, MAKE_FORUM_POSTS_STUDENT);
  }
  canRespondToBuzz() {
    const { REPLY_TO_FORUM_POSTS_TEACHER, REPLY_TO_FORUM_POSTS_STUDENT } = CourseLevelPermissions;
    return this.holdsOneOf(REPLY_TO_FORUM_POSTS_TEACHER, REPLY_TO_FORUM_POSTS_STUDENT);
  }
  canAttendLiveClass() {
    return this.permissions === null || this.holdsOneOf(CourseLevelPermissions.ATTEND_LIVE_CLASSES);
  }
  getLiveClassPermissionDisabledTitleAndMessage() {
    const { common, liveClass } = CurrentLanguage.Language;
    return { title: common.sorryText, message: liveClass.alert.permissionDenied };
  }
  getBuzzPermissionMetaData() {
    const { MAKE_FORUM_POSTS_TEACHER, MAKE_FORUM_POSTS_STUDENT } = CourseLevelPermissions;
    return permissionMetaData(this.permissionsWithMeta, [MAKE_FORUM_POSTS_TEACHER, MAKE_FORUM_POSTS_STUDENT]);
  }
}
