import { createServer } from '../createServer';

const server = createServer({
  seed(company) {
    for (const id of ['wang', 'li']) company.create('Employee', { id, name: id });
    company.create('Customer', { id: 'hengda', name: '恒达服饰' });
    const hengda = { trackableType: 'Customer', trackableId: 'hengda' };
    const routable = { routableType: 'Customer', routableId: 'hengda' };
    company.create('Activity', {
      id: 'paid',
      key: 'receivable.paid',
      text: '已回款',
      ...hengda,
      ...routable,
    });
    for (const receiverId of ['wang', 'li', 'li']) {
      company.create('Notification', { receiverId, category: 'finance', activityId: 'paid' });
    }
    company.create('Todo', { name: '打样', creatorId: 'wang', assignments: [{ employeeId: 'li' }] });
    company.create('Todo', { name: '对账', creatorId: 'wang' });
    company.create('Todo', { name: '收样', creatorId: 'li', completedAt: company.now() });
    company.create('Auditing', { approverIds: ['li'] });
    company.create('Auditing', { approverIds: ['li', 'wang'], status: 'approved' });
  },
});

const waiting = async (employee: string) => {
  const { data } = await server.ask(
    `{
      auditings(status: pending) { pageInfo { totalCount } }
      todos(perPage: 1) { incompletedCount }
      notifications(read: false) { nodes { id activity { routable { customerName } } } }
    }`,
    {},
    server.company.sessions.open(employee).jwtToken,
  );
  return data;
};

test.each([
  ['wang', 0, 2, 1],
  ['li', 1, 1, 2],
])('%s is told only of what waits for them', async (employee, approvals, todos, notifications) => {
  const data = await waiting(employee);
  expect(data.auditings.pageInfo.totalCount).toBe(approvals);
  expect(data.todos.incompletedCount).toBe(todos);
  expect(data.notifications.nodes).toHaveLength(notifications);
  expect(data.notifications.nodes[0].activity.routable.customerName).toBe('恒达服饰');
});
