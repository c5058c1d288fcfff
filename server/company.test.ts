import { createServer } from './createServer';
import { seed } from './seed/company';

const server = createServer({ seed });
const { company } = server;
const named = (name: string) => company.all('Employee').find((employee) => employee.name === name)!;
const [root, seller] = [named('周雅琴'), named('陈思远')];
const tokenOf = ({ id }: { id: string }) => company.sessions.open(id).jwtToken;

beforeEach(() => server.reset());

const signIn = `mutation ($mobile: String!, $verifyCode: String!) {
  signInUser(input: { mobile: $mobile, verifyCode: $verifyCode }) { jwtToken refreshToken user { id } }
}`;

test('signs in by a code that serves once, until the token ends', async () => {
  const { mobile } = seller;
  const send = `mutation ($mobile: String!) { sendSmsCode(input: { mobile: $mobile }) { status message } }`;
  expect((await server.ask(send, { mobile: '13900000000' })).data.sendSmsCode.message).toMatch('未注册');
  expect((await server.ask(send, { mobile: named('高明').mobile })).data.sendSmsCode.status).toBe(404);
  expect((await server.ask(send, { mobile })).data.sendSmsCode.status).toBe(200);

  const verifyCode = company.sessions.codeFor(mobile)!;
  const { signInUser } = (await server.ask(signIn, { mobile, verifyCode })).data;
  expect(signInUser.user.id).toBe(seller.id);
  expect((await server.ask(signIn, { mobile, verifyCode })).errors[0].message).toMatch('验证码');

  const asked = (token: string) => server.ask('{ roles { id } }', {}, token);
  expect((await asked(signInUser.jwtToken)).data.roles).not.toEqual([]);
  expect((await asked(signInUser.refreshToken)).errors[0].code).toBe(401);
  expect((await asked(`${signInUser.jwtToken}x`)).errors[0].code).toBe(401);
  company.sessions.endAll();
  expect((await asked(signInUser.jwtToken)).errors[0].code).toBe(401);
});

test('a signed-out token is refused, while the refresh token gives a new pair', async () => {
  const { jwtToken, refreshToken } = company.sessions.open(seller.id);
  await server.ask('mutation { signOutUser(input: {}) { success } }', {}, jwtToken);
  expect((await server.ask('{ roles { id } }', {}, jwtToken)).errors[0].code).toBe(401);
  const renew = `mutation ($refreshToken: String!) { refreshToken(input: { refreshToken: $refreshToken }) { jwtToken } }`;
  const renewed = (await server.ask(renew, { refreshToken })).data.refreshToken.jwtToken;
  expect(company.sessions.read(renewed, 'access')?.sub).toBe(seller.id);
});

test('grants what the role was given, and keeps the rest to the root role', async () => {
  const permission = `{ permission(resource: Product) { permits { name value } } }`;
  const granted = async (employee: typeof root) =>
    (await server.ask(permission, {}, tokenOf(employee))).data.permission.permits
      .filter(({ value }: { value: boolean }) => value)
      .map(({ name }: { name: string }) => name);
  expect(await granted(seller)).toEqual(['view_price']);
  expect(await granted(root)).toEqual(['view_price', 'view_cost', 'update_price']);

  const grant = `mutation ($roleId: ID!) { createOrUpdatePermissions(input: { roleId: $roleId,
    permissions: [{ resource: Product, permits: [{ name: "view_cost", value: true }] }] }) { success } }`;
  expect((await server.ask(grant, { roleId: seller.roleId }, tokenOf(seller))).errors[0].code).toBe(40002);
  await server.ask(grant, { roleId: seller.roleId }, tokenOf(root));
  expect(await granted(seller)).toEqual(['view_cost']);
});

test('meets the next operation as a test wants it', async () => {
  const ask = () => server.ask('query roles { roles { id } }', {}, tokenOf(root));
  server.hooks.next({ code: 20050, message: '请求次数太多' }, 'roles');
  expect((await ask()).errors[0].code).toBe(20050);
  expect((await ask()).errors).toBeUndefined();
  expect(server.hooks.count('roles')).toBe(2);
});
