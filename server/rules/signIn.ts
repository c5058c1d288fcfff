import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Rules } from '../engine/rules.ts';

/** Whose sign-in a refresh token renews; who has left the company gets no further one. */
const renewable = (company: Company, refreshToken: string) => {
  const user = company.find('Employee', company.sessions.read(refreshToken, 'refresh')?.sub);
  return user?.leftAt ? undefined : user;
};

const employed = (company: Company, mobile: string) =>
  company.all('Employee').find((employee) => employee.mobile === mobile && !employee.leftAt);

export const signIn: Rules = {
  'Query.viewer': (_, { viewer }) => viewer ?? null,

  'Mutation.sendSmsCode': ({ mobile }, company) => {
    if (!employed(company, mobile)) return { status: 404, message: '该手机号未注册，请联系管理员' };
    company.sessions.sendCode(mobile);
    return { status: 200 };
  },

  'Mutation.signInUser': ({ mobile, verifyCode }, company) => {
    const user = employed(company, mobile);
    if (!user || !company.sessions.takeCode(mobile, verifyCode)) throw new Refusal('验证码错误或已过期');
    return { ...company.sessions.open(user.id), user };
  },

  'Mutation.refreshToken': ({ refreshToken }, company) => {
    const user = renewable(company, refreshToken);
    if (!user) throw new Refusal('登录已失效，请重新登录', 401);
    return company.sessions.open(user.id);
  },

  'Mutation.checkRefreshToken': ({ refreshToken }, company) => ({
    valid: !!renewable(company, refreshToken),
  }),

  /** The desktop's login page shows `suolan-login-` and a random text; it is signed in at once. */
  'Mutation.signInQR': ({ qrToken }) =>
    qrToken.startsWith('suolan-login-')
      ? { status: 200 }
      : { status: 410, message: '二维码已失效，请刷新后重试' },

  /** The refresh token stays good: it serves the next sign-in by fingerprint. */
  'Mutation.signOutUser': (_, { sessions, session }) => {
    if (session) sessions.end(session);
  },
};
