interface Learner {
  userId: string;
  userName: string;
}

const NO_TIME = 'PT0H0M0S';

/** The data that a SCORM 2004 package gets on the first visit. */
export const scormStart = ({ userId, userName }: Learner) => ({
  cmi: {
    _version: '1.0',
    comments_from_learner: { _children: 'comment,location,timestamp', _count: '0' },
    comments_from_lms: { _children: 'comment,location,timestamp', _count: '0' },
    completion_status: 'unknown',
    completion_threshold: '0',
    credit: 'credit',
    entry: 'ab-initio',
    exit: '',
    interactions: {
      _children:
        'id,type,objectives,timestamp,correct_responses,weighting,learner_response,result,latency,description',
      _count: '0',
    },
    launch_data: '',
    learner_id: userId,
    learner_name: userName,
    learner_preference: {
      _children: 'audio_level,language,delivery_speed,audio_captioning',
      audio_level: '',
      language: '',
      delivery_speed: '',
      audio_captioning: '',
    },
    location: '',
    max_time_allowed: '',
    mode: 'normal',
    objectives: { _children: 'id,score,success_status,completion_status,description', _count: '0' },
    progress_measure: '0',
    scaled_passing_score: '0',
    score: { _children: 'scaled,raw,min,max', scaled: '0', raw: '0', min: '0', max: '0' },
    session_time: NO_TIME,
    success_status: 'unknown',
    suspend_data: '',
    time_limit_action: '',
    total_time: NO_TIME,
  },
  adl: {
    nav: { request: '_none_', request_valid: { continue: 'false', previous: 'false', choice: {} } },
  },
  ssp: { allocate: '', _count: '0' },
});
